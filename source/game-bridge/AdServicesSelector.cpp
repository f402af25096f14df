/*
 * Chooses one ad service from the components in the scene. AdServices searches the tree once and
 * keeps its choice in the shared AdServicesSelector; the other two methods search it at each call.
 */
#include "game-bridge/AdServicesSelector.h"

#include "engine/scene/Shared.h"
#include "engine/scene/World.h"

namespace Vantorel::RenovationGame {

using namespace Engine;

namespace {

std::vector<IAdServices*> FindAllAdServices() {
  std::vector<IAdServices*> found;
  World::Current().Root().GetAllInChildren(found);
  return found;
}

}  // namespace

IAdServices* AdServicesSelector::AdServices() {
  // A reference, so that the assignment at the end is remembered for later calls.
  Ref<IAdServices>& selected = Shared<AdServicesSelector>().adServices_;
  if (selected) return selected.Get();

  std::vector<IAdServices*> active = FindAllAdServices();
  std::erase_if(active, [](IAdServices* service) { return !service->Self().IsActive(); });
  if (active.empty()) {
    ReportError("No ad provider integration available.");
    return nullptr;
  }
  // Several active services are reported, but the first one found is still used.
  if (active.size() > 1) ReportError("Warning more than one ad provider integration available.");
  selected = active.front();
  return selected.Get();
}

std::vector<std::string> AdServicesSelector::GetAllAdServices() {
  std::vector<std::string> names;
  for (const IAdServices* service : FindAllAdServices()) names.push_back(service->TypeName());
  return names;
}

// A name that matches no service deactivates them all.
void AdServicesSelector::SetAdServices(std::string_view nameOfServiceToUse) {
  for (IAdServices* service : FindAllAdServices())
    service->Self().SetActive(service->TypeName() == nameOfServiceToUse);
}

}  // namespace Vantorel::RenovationGame
