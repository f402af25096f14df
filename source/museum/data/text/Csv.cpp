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

bool Skip(std::string_view& text, std::string_view start) {
  if (!text.starts_with(start)) return false;
  text.remove_prefix(start.size());
  return true;
}

std::string TakeCell(std::string_view& text) {
  std::string cell;
  for (bool isQuoted = Skip(text, "\""); isQuoted;) {
    cell += TakeUntil(text, "\"");
    isQuoted = Skip(text, "\"") && Skip(text, "\"");
    if (isQuoted) cell += '"';
  }
  return cell + TakeUntil(text, ",\r\n");
}

}  // namespace

std::vector<CsvRow> ReadCsv(std::string_view text) {
  Skip(text, kByteOrderMark);
  std::vector<CsvRow> rows;
  while (!text.empty()) {
    CsvRow row{TakeCell(text)};
    while (Skip(text, ",")) row.push_back(TakeCell(text));
    if (row != CsvRow{""}) rows.push_back(std::move(row));
    if (!text.empty()) text.remove_prefix(1);
  }
  return rows;
}

}  // namespace Vantorel::Museum
