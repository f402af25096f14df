#pragma once

#include <string>
#include <vector>

namespace Vantorel::Museum {

using CsvRow = std::vector<std::string>;

// Returns the rows of a text in CSV format. Empty rows are left out. A cell that begins with a double quote
// can contain commas, line breaks and doubled quotes.
std::vector<CsvRow> ReadCsv(std::string_view text);

}  // namespace Vantorel::Museum
