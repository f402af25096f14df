/*
 * Checks how texts get from spreadsheets to labels in the chosen language. Workbook::Read turns a
 * zipped workbook into named sheets whose numbered rows hold two cells, Localisation looks texts
 * up once init() has run, and a Translator applies the lookup to Text components below its node.
 * The "lang" preference links one start to the next: the picker writes it and init() reads it.
 */
#include "engine/text/Numbers.h"
#include "hidden-object/core/CoreTest.h"
#include "hidden-object/core/text/LangSelect.h"
#include "hidden-object/core/text/Translator.h"
#include "hidden-object/core/text/Workbook.h"
#include "support/Disk.h"

namespace HiddenObject {
namespace {

using Texts = CoreTest;
using Row = std::pair<const int, std::array<std::string, 2>>;

TEST_F(Texts, WorkbooksOfSpreadsheetProgramsCanBeRead) {
  const auto file = DataFolder() / "book.xlsx";
  // Sheets are found through their relationship ids: "fr" has rId2, which leads to sheet1.xml
  // although "fr" comes first and its sheetId is 7. One target is relative to xl/, the other
  // starts at the root of the archive.
  std::map<std::string, std::string> parts{
      {"xl/workbook.xml", R"(<?xml version="1.0" encoding="UTF-8" standalone="yes"?>
         <workbook xmlns="m" xmlns:r="r"><bookViews/><sheets>
           <sheet name="fr" sheetId="7" r:id="rId2"/><sheet name="de" sheetId="1" r:id="rId1"/></sheets></workbook>)"},
      {"xl/_rels/workbook.xml.rels", R"(<Relationships xmlns="p">
         <Relationship Id="rId1" Type="r/worksheet" Target="/xl/worksheets/sheet2.xml"/>
         <Relationship Id="rId2" Type="r/worksheet" Target="worksheets/sheet1.xml"/>
         <Relationship Id="rId3" Type="r/sharedStrings" Target="sharedStrings.xml"/></Relationships>)"},
      {"xl/sharedStrings.xml", R"(<sst><si><t>Salt &amp; pepper</t><rPh><t>no</t></rPh></si><si><t/></si>
         <si><r><rPr><b/></rPr><t>Sel</t></r><r><t xml:space="preserve"> </t></r><r><t>poivré_x000A__x005F_x0041_</t></r></si></sst>)"},
      {"xl/worksheets/sheet1.xml", R"(<worksheet><dimension ref="A2:AB6"/><sheetData>
         <row r="2"><c r="A2" t="s"><v>0</v></c><c r="B2" s="3" t="s"><v>2</v></c><c r="AB2" t="s"><v>0</v></c></row>
         <row r="5"><c r="B5" t="str"><f>A1&amp;"x"</f><v>made</v></c></row>
         <row r="6"><c r="A6"><v>12</v></c><c r="B6" t="e"><v>#N/A</v></c></row></sheetData></worksheet>)"},
      {"xl/worksheets/sheet2.xml", R"(<x:worksheet xmlns:x="m"><x:sheetData><x:row>
         <x:c t="inlineStr"><x:is><x:t>Key </x:t></x:is></x:c>
         <x:c t="inlineStr"><x:is><x:r><x:t>Schlü</x:t></x:r><x:r><x:t>ssel</x:t></x:r></x:is></x:c></x:row></x:sheetData></x:worksheet>)"}};
  MakeZip(file, parts);
  const auto sheets = Workbook::Read(file).sheets;
  ASSERT_THAT(sheets, ElementsAre(Field(&Workbook::Sheet::name, "fr"), Field(&Workbook::Sheet::name, "de")));
  // Cell B2 refers to shared string 2, so the empty string 1 must keep its place in the count. Its
  // three runs are joined, _x000A_ becomes a line break, and _x005F_ becomes an underscore, which
  // leaves _x0041_ as plain text. The phonetic text in rPh and the cell in column AB are dropped,
  // a formula gives its stored value, and an error gives an empty text.
  EXPECT_THAT(sheets[0].rows, ElementsAre(Row{2, {"Salt & pepper", "Sel poivré\n_x0041_"}},
                                          Row{5, {"", "made"}}, Row{6, {"12", ""}}));
  // This sheet has prefixed tags and no cell references, so rows and columns are numbered by
  // position, from row 1.
  EXPECT_THAT(sheets[1].rows, ElementsAre(Row{1, {"Key ", "Schlüssel"}}));

  // The first damage is valid XML, but the cells then refer to strings that don't exist; the
  // second breaks off inside a tag.
  for (const char* damage : {"<sst/>", "<sst><si"}) {
    parts["xl/sharedStrings.xml"] = damage;
    MakeZip(file, parts);
    EXPECT_THROW(Workbook::Read(file), std::runtime_error);
  }
}

TEST_F(Texts, TheStoredLanguageIsUsedAfterTheStart) {
  Preferences::SetText("lang", "fr");
  // Before init() a text comes back as it went in, despite the stored "fr".
  EXPECT_EQ(Localisation::translate("Night Mode"), "Night Mode");
  Localisation::init();
  EXPECT_THAT(Localisation::availableLanguages(), ElementsAre("en", "de", "es", "fr"));
  EXPECT_EQ(Localisation::translate("Night Mode"), "Mode nuit");
  for (const char* unknown : {"Nobody says this", "en"}) EXPECT_EQ(Localisation::translate(unknown), unknown);
  Localisation::SetLang("de");
  EXPECT_EQ(WithThousandsSeparators(20000), "20.000");
  // There is no "sk" among the available languages, so the choice falls back to English.
  Localisation::SetLang("sk");
  EXPECT_EQ(Localisation::lang(), "en");
}

TEST_F(Texts, TextsOfTemplatesAreTranslatedUnlessCodeHasChangedThem) {
  Localisation::init();
  Localisation::SetLang("de");
  Node& panel = stage.Make(R"({ "components": [ {"type": "Translator"} ], "children": [
      { "name": "Hidden", "active": false, "components": [ {"type": "Text", "text": "Night Mode"} ] },
      { "name": "Filled", "components": [ {"type": "Text", "text": "Text Mode"} ] } ] })");
  Text &hidden = *panel.Find("Hidden")->Get<Text>(), &filled = *panel.Find("Filled")->Get<Text>();
  EXPECT_EQ(hidden.text, "Nachtmodus");

  Translator& translator = *panel.Get<Translator>();
  int passes = 0;
  translator.onTranslationUpdated = [&] { ++passes; };
  // The label no longer shows its template's text, so later passes must leave the "12" alone.
  filled.SetText("12");
  translator.FR();
  EXPECT_EQ(hidden.text, "Mode nuit");
  EXPECT_EQ(filled.text, "12");
  // The callback runs once for a pass, not once for each text.
  EXPECT_EQ(passes, 1);
  translator.resetToEnglish();
  EXPECT_EQ(hidden.text, "Night Mode");
}

TEST_F(Texts, ThePickerStoresALanguageForTheNextStart) {
  Localisation::init();
  Node& picker = Template::Load("hidden-object/language-picker")->Copy(stage.Canvas());
  stage.Step();
  EXPECT_FALSE(picker.Find("SK")->IsActive());
  stage.Tap(static_cast<RectNode*>(picker.Find("ES"))->ScreenRect().Centre());
  EXPECT_EQ(Preferences::GetText("lang"), "es");
  // A tap changes the preference but not the running game, which stays English until init() runs
  // again.
  EXPECT_EQ(Localisation::lang(), "en");
  EXPECT_THAT(alerts.titles, ElementsAre("Language changed to Spanish"));
  EXPECT_THAT(stage.reports, IsEmpty());
}

}  // namespace
}  // namespace HiddenObject
