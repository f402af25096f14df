#include "support/Stage.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

TEST(Misuse, WhatDoesNotFitANodeIsRefused) {
  Stage stage;
  Node& plain = stage.world.Scene().AddChild("Plain");
  EXPECT_THROW(plain.Add<Image>(), std::logic_error);
  EXPECT_THROW(plain.As<RectNode>(), std::logic_error);
  EXPECT_THROW(plain.SetParent(stage.Canvas()), std::logic_error);

  const auto source =
      Template::FromText(R"({"name": "A", "childs": [], "components": [{"type": "Image"}]})", "t");
  EXPECT_TRUE(source->Copy(plain).Components().empty());
  EXPECT_THAT(stage.reports,
              ElementsAre(HasSubstr("no \"childs\""), HasSubstr("\"Image\" needs another kind")));
}

TEST(Misuse, TwoComponentClassesCannotShareAName) {
  Stage stage;
  EXPECT_THROW(ComponentTypes::Register<Text>("Image"), std::logic_error);
}

TEST(Misuse, AbsurdJsonIsSimplyUnreadable) {
  Stage stage;
  const std::string deep = std::string(200'000, '[') + std::string(200'000, ']');
  for (const std::string& text :
       {deep, "/* \" */" + deep, std::string("[1e999]"), std::string("[3000000000]")}) {
    std::vector<int> numbers;
    EXPECT_FALSE(FromJsonText(text, numbers, "test")) << text.substr(0, 20);
  }
  EXPECT_TRUE(TryParseJson("[\"\\\"" + std::string(500, '[') + "\"] // " + std::string(500, '{')));
}

}  // namespace
