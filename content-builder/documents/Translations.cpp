/*
 * Makes an XLSX workbook, which is a ZIP archive of XML documents, with one sheet for each
 * language. ReadTexts collects and checks all texts in one sorted map, MakeWorkbook turns the map
 * into XML documents that refer to each other, and ToZip packs them. A wrong translation throws,
 * so no workbook is made from incomplete texts.
 */
#include "documents/Translations.h"

#include <fmt/format.h>

#include <array>
#include <regex>
#include <set>

#include "Json.h"
#include "Zip.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

// The order matters: a translation is found by the index of its language here, and the lists in
// the translation files have to follow the same order.
constexpr std::array kLanguages{"de", "es", "fr"};
using Translations = std::array<std::string, kLanguages.size()>;
using Texts = std::map<std::string, Translations>;  // the translations of each English text

constexpr std::string_view kSchemas = "http://schemas.openxmlformats.org";

// Returns the placeholders in a text, such as "{0}", for which the game inserts values.
std::multiset<std::string> PlaceholdersIn(const std::string& text) {
  static const std::regex placeholder(R"(\{[^}]*\})");
  // A multiset ignores the order but not the number of placeholders. "{0} of {1}" matches "{1} von
  // {0}", but "{0} {0}" doesn't match "{0}".
  return {std::sregex_token_iterator(text.begin(), text.end(), placeholder), std::sregex_token_iterator()};
}

void Add(Texts& texts, const std::string& english, const Translations& translations) {
  for (const std::string& translation : translations) {
    if (translation.empty() || PlaceholdersIn(translation) != PlaceholdersIn(english)) {
      throw std::runtime_error(fmt::format("\"{}\" is no translation of \"{}\"", translation, english));
    }
  }
  // If the text is already there, emplace keeps the old entry and returns it. The same
  // translations may therefore occur in several sources, and only a contradiction throws.
  if (texts.emplace(english, translations).first->second != translations) {
    throw std::runtime_error(fmt::format("\"{}\" is translated twice, and differently", english));
  }
}

Texts ReadTexts(const fs::path& content) {
  Texts texts;
  for (const fs::path& file : fs::directory_iterator(content / "translations")) {
    const Json source = ReadJson(file);
    for (const auto& [english, translations] : source.items())
      Add(texts, english, translations.get<Translations>());
  }
  const fs::path catalogue = content / "scenes/things.json";
  // Without a catalogue, the loop runs over a null value, which has no elements.
  for (const Json& item : fs::exists(catalogue) ? ReadJson(catalogue) : Json()) {
    Translations names;
    // A missing language becomes an empty string, which Add then rejects with a message that
    // contains the English name.
    for (size_t i = 0; i < names.size(); ++i) names[i] = item.value(kLanguages[i], "");
    Add(texts, item.at("name").get<std::string>(), names);
  }
  return texts;
}

// Stores the text in the cell itself, so the workbook needs no table of shared strings. Each
// character is escaped once, so the "&" of an inserted escape sequence isn't escaped again. The
// attribute xml:space keeps spaces at the start and end of a text.
std::string CellXml(char column, int row, const std::string& text) {
  std::string escaped;
  for (const char letter : text) {
    escaped += letter == '&'   ? "&amp;"
               : letter == '<' ? "&lt;"
               : letter == '>' ? "&gt;"
                               : std::string(1, letter);
  }
  return fmt::format(R"(<c r="{}{}" t="inlineStr"><is><t xml:space="preserve">{}</t></is></c>)", column, row,
                     escaped);
}

std::string SheetXml(const Texts& texts, size_t language) {
  std::string rows;
  int row = 0;
  const auto addRow = [&](const std::string& left, const std::string& right) {
    // Rows are counted from 1. The heading is row 1, so the first text gets the cells A2 and B2.
    ++row;
    rows += fmt::format(R"(<row r="{}">{}{}</row>)", row, CellXml('A', row, left), CellXml('B', row, right));
  };
  addRow("en", kLanguages[language]);
  for (const auto& [english, translations] : texts) addRow(english, translations[language]);
  return fmt::format(R"(<worksheet xmlns="{}/spreadsheetml/2006/main"><sheetData>{}</sheetData></worksheet>)",
                     kSchemas, rows);
}

// The target is relative to the folder of the document that the links belong to. The workbook's
// links therefore start with "worksheets/", but the link from the root of the archive starts with
// "xl/".
std::string LinkXml(const std::string& id, const std::string& kind, const std::string& target) {
  return fmt::format(R"(<Relationship Id="{}" Type="{}/officeDocument/2006/relationships/{}" Target="{}"/>)",
                     id, kSchemas, kind, target);
}

std::string LinkListXml(const std::string& links) {
  return fmt::format(R"(<Relationships xmlns="{}/package/2006/relationships">{}</Relationships>)", kSchemas,
                     links);
}

std::string ContentTypeXml(const std::string& file, const std::string& kind) {
  return fmt::format(R"(<Override PartName="/{}" ContentType="application/vnd.openxmlformats-{}+xml"/>)",
                     file, kind);
}

std::string MakeWorkbook(const Texts& texts) {
  std::vector<std::pair<std::string, std::string>> files;
  std::string contentTypes, sheets, linksFromWorkbookToSheets;
  // Adds a document together with its content type. All calls have to come before the list of
  // content types is written, or a document would be missing there.
  const auto add = [&](const std::string& file, const std::string& kind, const std::string& xml) {
    files.emplace_back(file, xml);
    contentTypes += ContentTypeXml(file, kind);
  };
  for (size_t i = 0; i < kLanguages.size(); ++i) {
    // The id connects the sheet's entry in the workbook with the link to the sheet's file, so both
    // have to use the same one.
    const std::string file = fmt::format("worksheets/sheet{}.xml", i + 1), id = fmt::format("rId{}", i + 1);
    add("xl/" + file, "officedocument.spreadsheetml.worksheet", SheetXml(texts, i));
    sheets += fmt::format(R"(<sheet name="{}" sheetId="{}" r:id="{}"/>)", kLanguages[i], i + 1, id);
    linksFromWorkbookToSheets += LinkXml(id, "worksheet", file);
  }
  add("xl/workbook.xml", "officedocument.spreadsheetml.sheet.main",
      fmt::format(
          R"(<workbook xmlns="{0}/spreadsheetml/2006/main" xmlns:r="{0}/officeDocument/2006/relationships">)"
          "<sheets>{1}</sheets></workbook>",
          kSchemas, sheets));
  add("xl/_rels/workbook.xml.rels", "package.relationships", LinkListXml(linksFromWorkbookToSheets));
  const std::string linkToWorkbook = LinkXml("rId1", "officeDocument", "xl/workbook.xml");
  add("_rels/.rels", "package.relationships", LinkListXml(linkToWorkbook));
  // Added directly, because the list of content types doesn't contain an entry for itself.
  files.emplace_back(
      "[Content_Types].xml",
      fmt::format(R"(<Types xmlns="{}/package/2006/content-types">{}</Types>)", kSchemas, contentTypes));
  return ToZip(files);
}

}  // namespace

void AddTranslations(const fs::path& content, BuildQueue& filesToBuild) {
  // The workbook is made here and not in the function below, because its bytes are also the source
  // of the fingerprint. The sorted map and the constant dates in the ZIP file make these bytes the
  // same for the same texts.
  const std::string workbook = MakeWorkbook(ReadTexts(content));
  filesToBuild.Add({"Localisation/trans.xlsx", Fingerprint().Add(workbook), [workbook] { return workbook; }});
}

}  // namespace ContentBuilder
