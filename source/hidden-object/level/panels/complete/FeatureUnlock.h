#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"

namespace HiddenObject {

// The card that takes the place of a result's buttons when the level has unlocked something in the museum.
class FeatureUnlock : public Engine::Widget, protected LevelPart {
 public:
  using UnlockFeatureType = HiddenObject::UnlockFeatureType;

  Engine::Ref<Engine::Image> picture;
  Engine::SpriteRef DonationBox, Quest, Challenges;
  Engine::Ref<Engine::Text> featureName_txt, level_txt, btn_txt;
  Engine::Ref<Engine::RectNode> card, DonationBoxQuestReward;
  FIELDS(picture, DonationBox, Quest, Challenges, featureName_txt, level_txt, btn_txt, card,
         DonationBoxQuestReward)

  void Show(int currentLevel, UnlockFeatureType featureUnlockType, Action onSelected);
  void onBtnClicked();
  void executeOnSelected() { CallIfSet(onSelected_); }
  // As the button of the card that is there does.
  void GoOn() { DonationBoxQuestReward->IsActive() ? executeOnSelected() : onBtnClicked(); }
  METHODS(onBtnClicked, executeOnSelected)

 private:
  void ShowFeature(UnlockFeatureType type);

  Action onSelected_;
  bool isQuestSelected_ = false;
};

}  // namespace HiddenObject
