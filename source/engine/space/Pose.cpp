/*
 * Runs the pose layers after the clips and takes their changes back before the next ones. In each
 * late frame, Pose stores the joints, lets the layers change them and marks those that differ.
 * RestoreJoints resets the marked joints in the next OnFrame, or when the Pose is disabled.
 */
#include "engine/space/Pose.h"

#include "engine/scene/World.h"

namespace Engine {

void PoseLayer::OnEnable() {
  Pose* pose = Self().GetInParents<Pose>();
  if (!pose) pose = &Self().Add<Pose>();
  pose->Add(*this);
}

void Pose::Add(PoseLayer& layer) {
  // Disabling a layer doesn't remove it from the list, so it is already there when it is enabled
  // again.
  if (std::ranges::count(layers_, &layer) > 0) return;
  const auto order = [](const Ref<PoseLayer>& each) { return each->PoseUpdateOrder(); };
  // Layers with the same order run in the order in which they were added.
  layers_.insert(std::ranges::upper_bound(layers_, layer.PoseUpdateOrder(), {}, order), layer);
}

void Pose::FindJoints(const Node& parent) {
  for (Node* child : parent.Children()) {
    if (auto* joint = dynamic_cast<SpaceNode*>(child)) joints_.push_back({*joint});
    FindJoints(*child);
  }
}

void Pose::OnLateFrame() {
  RememberJoints();
  ApplyLayers();
  MarkJointsMovedByLayers();
}

void Pose::RememberJoints() {
  for (Joint& joint : joints_) {
    if (!joint.node) continue;
    joint.position = joint.node->LocalPosition();
    joint.rotation = joint.node->LocalRotation();
  }
}

void Pose::ApplyLayers() {
  const auto secondsSinceLastFrame = static_cast<float>(GameClock().delta);
  for (const Ref<PoseLayer>& layer : layers_) {
    if (!layer || !layer->IsActiveAndEnabled()) continue;
    try {
      layer->ChangePose(secondsSinceLastFrame);
    } catch (...) {
      // The later layers still run, and the joints that this one had already moved are still
      // marked and restored.
      layer->ReportFailure("ChangePose");
    }
  }
}

void Pose::MarkJointsMovedByLayers() {
  for (Joint& joint : joints_)
    joint.wasMovedByLayers = joint.node && (joint.node->LocalPosition() != joint.position ||
                                            joint.node->LocalRotation() != joint.rotation);
}

void Pose::RestoreJoints() {
  for (Joint& joint : joints_) {
    // Clearing the mark makes a second call harmless: it doesn't overwrite movements made since
    // the first.
    if (!std::exchange(joint.wasMovedByLayers, false) || !joint.node) continue;
    joint.node->SetLocalPosition(joint.position);
    joint.node->SetLocalRotation(joint.rotation);
  }
}

}  // namespace Engine
