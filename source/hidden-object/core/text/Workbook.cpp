#include "hidden-object/core/text/Workbook.h"

#include <charconv>
#include <pugixml.hpp>

#include "engine/base/Utf8.h"
#include "engine/files/ZipFile.h"

namespace HiddenObject {

using pugi::xml_node;

namespace {

// Returns an XML name without its namespace prefix, which depends on the program that has written the file.
std::string_view WithoutNamespace(std::string_view name) {
  return name.substr(name.find(':') + 1);
}

std::vector<xml_node> ChildrenNamed(xml_node parent, std::string_view name) {
  std::vector<xml_node> found;
  for (const xml_node child : parent) {
    if (WithoutNamespace(child.name()) == name) found.push_back(child);
  }
  return found;
}

xml_node ChildNamed(xml_node parent, std::string_view name) {
  return parent.find_child([name](xml_node child) { return WithoutNamespace(child.name()) == name; });
}

pugi::xml_document ReadXml(const Engine::ZipFile& archive, const std::string& path) {
  const auto text = archive.Read(path);
  pugi::xml_document xml;
  if (!text ||
      !xml.load_buffer(text->data(), text->size(), pugi::parse_default | pugi::parse_ws_pcdata_single)) {
    throw std::runtime_error(fmt::format("{} is missing or damaged", path));
  }
  return xml;
}

// Replaces codes such as "_x000D_" by the characters that they stand for. They are used for characters that
// XML can't contain.
std::string DecodeCharacterCodes(std::string text) {
  constexpr size_t kCodeLength = std::string_view("_x000D_").size();
  for (size_t at = text.find("_x"); at != std::string::npos && at + kCodeLength <= text.size();
       at = text.find("_x", at + 1)) {
    uint32_t code = 0;
    const char* end = &text[at + kCodeLength - 1];
    if (*end != '_' || std::from_chars(&text[at + 2], end, code, 16).ptr != end) continue;
    text.replace(at, kCodeLength, Engine::ToUtf8(std::u32string(1, code)));
  }
  return text;
}

// Returns the text of an element. The text can consist of several parts with different formats. Pronunciation
// hints are ignored.
std::string TextOfElement(xml_node item) {
  std::string text = ChildNamed(item, "t").text().get();
  for (const xml_node run : ChildrenNamed(item, "r")) text += ChildNamed(run, "t").text().get();
  return DecodeCharacterCodes(text);
}

std::string TextOfCell(xml_node cell, const std::vector<std::string>& sharedTexts) {
  const std::string_view type = cell.attribute("t").value();
  const pugi::xml_text value = ChildNamed(cell, "v").text();
  if (type == "inlineStr") return TextOfElement(ChildNamed(cell, "is"));
  if (type == "e" || value.empty()) return "";
  if (type != "s") return DecodeCharacterCodes(value.get());
  if (value.as_uint() >= sharedTexts.size())
    throw std::runtime_error("a cell refers to a text that is not there");
  return sharedTexts[value.as_uint()];
}

// Returns the index of the column of a cell, which is 1 for the cell "B7". A cell without a name is in the
// column `defaultColumn`.
size_t ColumnIndex(xml_node cell, size_t defaultColumn) {
  size_t number = 0;
  for (const char* at = cell.attribute("r").value(); *at >= 'A' && *at <= 'Z'; ++at)
    number = number * 26 + (*at - 'A' + 1);
  return number ? number - 1 : defaultColumn;
}

void ReadRows(xml_node worksheet, const std::vector<std::string>& sharedTexts, Workbook::Sheet& sheet) {
  constexpr size_t kNumColumnsRead = 2;
  int rowNumber = 0;
  for (const xml_node row : ChildrenNamed(ChildNamed(worksheet, "sheetData"), "row")) {
    rowNumber = row.attribute("r").as_int(rowNumber + 1);
    size_t column = 0;
    for (const xml_node cell : ChildrenNamed(row, "c")) {
      column = ColumnIndex(cell, column);
      if (column < kNumColumnsRead) sheet.rows[rowNumber][column] = TextOfCell(cell, sharedTexts);
      ++column;
    }
  }
}

// An .xlsx file is an archive with several files. This struct contains their paths by id, and the shared
// texts, to which the cells refer by index.
struct RelatedFiles {
  std::map<std::string, std::string> pathsById;
  std::vector<std::string> sharedTexts;

  explicit RelatedFiles(const Engine::ZipFile& archive) {
    const auto list = ReadXml(archive, "xl/_rels/workbook.xml.rels");
    for (const xml_node relation : ChildrenNamed(list.document_element(), "Relationship")) {
      const auto target = std::filesystem::path("/xl") / relation.attribute("Target").value();
      const std::string file = target.lexically_normal().relative_path().generic_string();
      pathsById[relation.attribute("Id").value()] = file;
      const std::string_view type = relation.attribute("Type").value();
      if (type.ends_with("/sharedStrings")) ReadSharedTexts(ReadXml(archive, file));
    }
  }

  void ReadSharedTexts(const pugi::xml_document& file) {
    for (const xml_node item : ChildrenNamed(file.document_element(), "si"))
      sharedTexts.push_back(TextOfElement(item));
  }
};

}  // namespace

Workbook Workbook::Read(const std::filesystem::path& file) {
  const Engine::ZipFile archive(file);
  const auto index = ReadXml(archive, "xl/workbook.xml");
  RelatedFiles relatedFiles(archive);
  Workbook workbook;
  for (const xml_node entry : ChildrenNamed(ChildNamed(index.document_element(), "sheets"), "sheet")) {
    const auto id = entry.find_attribute(
        [](pugi::xml_attribute given) { return WithoutNamespace(given.name()) == "id"; });
    Sheet& sheet = workbook.sheets.emplace_back(Sheet{entry.attribute("name").value(), {}});
    ReadRows(ReadXml(archive, relatedFiles.pathsById[id.value()]).document_element(),
             relatedFiles.sharedTexts, sheet);
  }
  return workbook;
}

}  // namespace HiddenObject
