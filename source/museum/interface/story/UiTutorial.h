#pragma once

#include "engine/canvas/Text.h"
#include "museum/interface/story/TutorialPointers.h"
#include "museum/scripting/intents/StoryIntents.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// The museum's tutorial. It leads the player through a first level, the task list, a task, and another level
// to earn more stars.
class UiTutorial : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::string BottomMetaUi, TasksUi, MoreStarsUi;  // names of screens
  std::string TaskButtonId, CompleteTaskButtonPrefix;
  float ButtonScaleAdd = 0.2f, ButtonPulseSpeed = 10;
  Engine::Ref<Engine::RectNode> Parts;  // all visible parts of the tutorial
  Engine::Ref<Engine::Text> PromptTextB;
  Engine::Ref<TutorialArrow> PromptArrow;
  Engine::Ref<Spotlight> Light;
  FIELDS_OF(UiElementInstance, BottomMetaUi, TasksUi, MoreStarsUi, TaskButtonId, CompleteTaskButtonPrefix,
            ButtonScaleAdd, ButtonPulseSpeed, Parts, PromptTextB, PromptArrow, Light)

 private:
  // During WatchStoryOfTask, the tutorial is hidden, but not over yet. Until it is over, windows that open by
  // themselves, such as gifts and news, have to wait.
  enum class Step {
    InFirstLevel,
    OpenTaskList,
    CompleteTask,
    WatchStoryOfTask,
    OpenTaskListAgain,
    SelectTask,
    EarnStars,
    Done
  };

  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnFrame() override;
  void OnCloseAnimationBegin() override;
  bool IsDarkeningScreen() const override { return Parts->IsActiveSelf(); }

  void KeepOtherWindowsClosed();
  void StartFirstLevel();
  // Closes the caption that covers the screen while the first level starts.
  void HideTextTransition();
  static Engine::Routine ContinueAfterLevel(Engine::Ref<UiTutorial> tutorial);
  void ContinueStoryScriptAndClose();
  void ContinueStoryScriptAndBegin(Step step);
  void GuideToTask(TaskId taskId, Step nextStep);
  void CloseTutorial(Step stepAfterClosing);

  bool IsShowing(const std::string& screen) const;
  Engine::RectNode* FindControl(const std::string& screen, const std::string& id) const;
  Engine::RectNode* FindTaskButton(TaskId taskId) const;
  static bool IsCoveredByWindow(const Engine::RectNode& control);
  // Points at a control and shows the text next to it. If `control` is null, the tutorial is hidden.
  void SetPrompt(const std::string& text, Engine::RectNode* control);
  void HighlightControl(Engine::RectNode& control);
  void PointAtNewControl(const std::string& text, Engine::RectNode* control);
  void DarkenSurroundings();
  void SetTextVisible(bool shown);
  void StopHighlightingControl();

  Step step_ = Step::Done;
  std::optional<Zelbrook::Vtui::ScopedActivity> activity_;
  std::shared_ptr<TutorialIntent> openingArguments_;
  Engine::Ref<Engine::RectNode> promptedControl_;
  Engine::Subscription museumHides_, controlPressed_;
  Engine::Motion dimming_;
};

}  // namespace Vantorel::Museum
