#include "museum/data/text/Csv.h"

namespace Vantorel::Museum {
namespace {

// Some spreadsheet programs write this mark at the beginning of a file.
constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";

std::string TakeUntil(std::string_view& text, const char* ends) {
  const std::string taken(text.substr(0, text.find_first_of(ends)));
  text.remove_prefix(taken.size());
  return taken;
}

bool SkipPrefix(std::string_view& text, std::string_view start) {
  if (!text.starts_with(start)) return false;
  text.remove_prefix(start.size());
  return true;
}

std::string TakeCell(std::string_view& text) {
  std::string cell;
  bool isInQuotes = SkipPrefix(text, "\"");
  while (isInQuotes) {
    cell += TakeUntil(text, "\"");
    SkipPrefix(text, "\"");
    isInQuotes = SkipPrefix(text, "\"");  // two quotes in a row stand for one, and the cell continues
    if (isInQuotes) cell += '"';
  }
  return cell + TakeUntil(text, ",\r\n");
}

}  // namespace

std::vector<CsvRow> ReadCsv(std::string_view text) {
  SkipPrefix(text, kByteOrderMark);
  std::vector<CsvRow> rows;
  while (!text.empty()) {
    CsvRow row{TakeCell(text)};
    while (SkipPrefix(text, ",")) row.push_back(TakeCell(text));
    if (row != CsvRow{""}) rows.push_back(std::move(row));
    if (!text.empty()) text.remove_prefix(1);
  }
  return rows;
}

}  // namespace Vantorel::Museum
