#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"

namespace HiddenObject {

// A card that the result panel shows in place of its buttons if the level has unlocked a feature of the
// museum.
class FeatureUnlock : public Engine::Widget, protected LevelPart {
 public:
  using UnlockFeatureType = HiddenObject::UnlockFeatureType;

  Engine::Ref<Engine::Image> picture;
  Engine::SpriteRef DonationBox, Quest, Challenges;
  Engine::Ref<Engine::Text> featureName_txt, level_txt, btn_txt;
  Engine::Ref<Engine::RectNode> card, DonationBoxQuestReward;
  FIELDS(picture, DonationBox, Quest, Challenges, featureName_txt, level_txt, btn_txt, card,
         DonationBoxQuestReward)

  void Show(int completedLevel, UnlockFeatureType unlockedFeature, Action onSelected);
  void onBtnClicked();
  void executeOnSelected() { CallIfSet(onSelected_); }
  // Does the same as a tap on the visible button.
  void HandleBackKey() { DonationBoxQuestReward->IsActive() ? executeOnSelected() : onBtnClicked(); }
  METHODS(onBtnClicked, executeOnSelected)

 private:
  void ShowFeatureNameAndPicture(UnlockFeatureType type);

  Action onSelected_;
  bool unlocksQuests_ = false;
};

}  // namespace HiddenObject
