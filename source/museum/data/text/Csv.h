#pragma once

#include <string>
#include <vector>

namespace Vantorel::Museum {

using CsvRow = std::vector<std::string>;

// The rows of a table with commas, none of them empty. A cell that begins with a double quote may hold
// commas, line breaks and doubled quotes.
std::vector<CsvRow> ReadCsv(std::string_view text);

}  // namespace Vantorel::Museum
