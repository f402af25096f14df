/*
 * Lets characters speak through the shared speech bubble and checks its text, visibility and
 * place. The camera template is loaded first in both tests, as visibility and the position on the
 * screen depend on the view. Changes of the bubble are checked after a short time, because it
 * grows and shrinks gradually.
 */
#include "engine/canvas/Canvases.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/world/characters/CharacterTest.h"

namespace Vantorel::Museum {
namespace {

using SpeechTest = CharacterTest;

TEST_F(SpeechTest, TheSpeechBubbleShowsOneLineAtATime) {
  Template::Load("museum/world/camera")->Copy(stage->world.Scene());
  const IdleSpeechHandler& bubble = *characters->ChatterDialogueHandler;
  // Returns the text if the bubble is active and has reached its full size. During the transition
  // between two lines, the result is empty.
  const auto visibleText = [&] {
    return bubble.SpeechText->Self().IsActive() && bubble.SpeechBubbleScaler->Scale().x == 1
               ? bubble.SpeechText->text
               : "";
  };
  GlobalVariables::SetVariable("Player.Name", "Ada");
  characters->ChatterSay(kVoru, "Hello, {player.name}!", 4);
  // The guard hasn't been spawned in this test, so this line must not replace the one that Voru is
  // saying.
  characters->ChatterSay(kGuard, "I am not here.", 4);
  RunGameFor(0.4);
  EXPECT_EQ(visibleText(), "Hello, Ada!");
  EXPECT_THAT(voru->Animation->Animator->CurrentState(), StartsWith("Talk"));
  EXPECT_THAT(stage->world.Get<Canvases>().GetDrawList().Quads(), Not(IsEmpty()));
  characters->ChatterSay(kVoru, "Again", 4);
  EXPECT_EQ(bubble.SpeechText->text, "Hello, Ada!");
  // At x = 90, the speaker is out of view and the bubble disappears. When the speaker returns, the
  // same line must show up again.
  for (const auto& [x, text] : {std::pair(0, "Again"), {90, ""}, {0, "Again"}}) {
    voru->MoveTo({x, 0, 0}, false);
    RunGameFor(0.7);
    EXPECT_EQ(visibleText(), text);
  }
  voru->SetHidden();
  RunGameFor(0.3);
  EXPECT_EQ(visibleText(), "");
  voru->FadeIn(0);
  RunGameFor(0.3);
  EXPECT_EQ(visibleText(), "Again");
  characters->ChatterDialogueHandler->HideMessage();
  RunGameFor(0.3);
  EXPECT_EQ(visibleText(), "");
  characters->ChatterSay(kVoru, "And again", 4);
  RunGameFor(0.3);
  EXPECT_EQ(visibleText(), "And again");
  // No frame passes between these calls and the check. Switching the characters off must drop the
  // line at once, and switching them on must not bring it back.
  characters->Self().SetActive(false);
  characters->Self().SetActive(true);
  EXPECT_EQ(visibleText(), "");
}

TEST_F(SpeechTest, TheSpeechBubbleCoversNoFace) {
  Template::Load("museum/world/camera")->Copy(stage->world.Scene());
  auto& guard = *characters->EnsureCharacterSpawned(kGuard, {0.8f, 0, 0.8f}, true, true, false);
  characters->ChatterSay(kVoru, "Look out!", 4);
  RunGameFor(1);
  const SpeechBubbleCalloutPositioner& place = *characters->ChatterDialogueHandler->Positioner;
  const RectNode& bubble = *place.BubbleMove;
  const Vec3 eyes = guard.Self().WorldPosition() + guard.CharacterData.EyeHeight * kUp;
  const Vec2 face =
      ScreenOffset(eyes - voru->SpeechBubbleConnector->WorldPosition()) * (500 / Camera::Main()->size);
  // The result is positive on an axis if the face lies outside the bubble there. For a bubble of
  // 200 by 100 and a face at (130, 20) from its centre, it is (30, -30), and the larger value
  // shows that the face is free.
  const Vec2 beyond = glm::abs(face - bubble.Position()) - bubble.Size() / 2.f;
  EXPECT_GT(std::max(beyond.x, beyond.y), 0);
  const float turn = place.Rotation;
  guard.MoveTo({8, 0, 8}, false);
  RunGameFor(0.5);
  // The obstacle has gone, but the bubble must keep its side while the line is shown.
  EXPECT_EQ(place.Rotation, turn);
}

}  // namespace
}  // namespace Vantorel::Museum
