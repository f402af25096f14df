/*
 * Fills one shared Registry with sheets, frames and meshes, and answers lookups by asset id from
 * it. Sheets from the component's fields and from asset packs both end in RegisterSpritesheet,
 * which rejects duplicates, tells the listeners and then adds the frames. For packs,
 * RegisterAssetPackSpritesheets opens the bundles one after the other, RegisterSpriteSheetBundle
 * picks out the descriptions, and RegisterBundledSheet parses each in the background before it
 * registers the sheet.
 */
#include "museum/assets/sheets/BundledAssets.h"

#include "engine/routines/Background.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Shared by the static functions, so lookups need no instance of the component. `packs` holds the
// names of packs whose registration has begun, even if it hasn't finished.
struct Registry {
  std::vector<SpritesheetRef> sheets;
  std::unordered_map<AssetId, SheetSprite> sprites;
  std::unordered_map<AssetId, MeshRef> meshes;
  std::set<std::string> packs;
  Event<const SpritesheetRef&> sheetRegistered;
};

void RegisterFrames(const SpritesheetRef& sheet) {
  for (const SpriteFrame& frame : sheet->Frames) {
    const auto id = frame.AssetId();
    // try_emplace leaves an existing entry untouched, so the first frame with an id wins. A frame
    // whose file name isn't an id is skipped without a warning and can be reached only through its
    // sheet.
    if (id && !Shared<Registry>().sprites.try_emplace(*id, SheetSprite{sheet, frame}).second)
      ReportWarning("{0} | {1} from {2} is duplicate", frame.FilenameStem(), *id, sheet->Meta.Image);
  }
}

std::optional<SpritesheetDescription> ReadDescription(const AssetBundle& bundle,
                                                      const std::string& assetName) {
  try {
    // An asset that is missing from the bundle is read as empty text. This fails to parse, so it
    // ends in nullopt just like a damaged description.
    return SpritesheetDescription::FromJson(bundle.Read(assetName).value_or(""), assetName);
  } catch (const JsonProblem&) {
    return std::nullopt;
  }
}

// The parameters are taken by value because the coroutine is suspended while the description is
// parsed, and references to the caller's strings might not last that long.
Routine RegisterBundledSheet(AssetBundleRef bundle, std::string assetName) {
  auto description = co_await Background::Run([=] { return ReadDescription(*bundle, assetName); });
  const std::string name = std::filesystem::path(assetName).stem().string();
  ReportInformation("Loading asset bundled sheet {} from {}", name, assetName);
  if (!description) co_return ReportError("Failed to load sheet {}", name);

  description->TextureLocation = SpritesheetDescription::PicturePath(assetName);
  const auto sheet = std::make_shared<Spritesheet>(name, std::move(*description));
  // This must come before the registration, which hands the sheet to the listeners at once.
  sheet->AssetBundleMode(bundle);
  BundledAssets::RegisterSpritesheet(sheet);
}

}  // namespace

void BundledAssets::OnCreate() {
  RegisterSpritesheets(AddSpritesheets);
  RegisterMeshes(AddMeshBatches);
}

const std::vector<SpritesheetRef>& BundledAssets::Spritesheets() {
  return Shared<Registry>().sheets;
}

const std::unordered_map<AssetId, SheetSprite>& BundledAssets::Sprites() {
  return Shared<Registry>().sprites;
}

const std::unordered_map<AssetId, MeshRef>& BundledAssets::Meshes() {
  return Shared<Registry>().meshes;
}

// The pointer stays valid when more sprites are registered, since an unordered_map doesn't move
// its elements when it grows.
const SheetSprite* BundledAssets::FindSprite(AssetId assetId) {
  const auto found = Sprites().find(assetId);
  return found != Sprites().end() ? &found->second : nullptr;
}

MeshRef BundledAssets::FindMesh(AssetId assetId) {
  const auto found = Meshes().find(assetId);
  return found != Meshes().end() ? found->second : nullptr;
}

void BundledAssets::RegisterSpritesheet(const SpritesheetRef& sheet) {
  if (!sheet) return;
  const std::string& image = sheet->Meta.Image;
  if (std::ranges::any_of(Spritesheets(), [&](const auto& other) { return other->Meta.Image == image; }))
    return ReportWarning("Duplicate spritesheet {} found", image);
  Shared<Registry>().sheets.push_back(sheet);
  // Listeners run before the frames are added, so FindSprite doesn't find the new sheet's frames
  // for them yet.
  SheetRegistered().Raise(sheet);
  RegisterFrames(sheet);
}

void BundledAssets::RegisterSpritesheets(std::span<const SpritesheetRef> sheets) {
  std::ranges::for_each(sheets, RegisterSpritesheet);
}

Event<const SpritesheetRef&>& BundledAssets::SheetRegistered() {
  return Shared<Registry>().sheetRegistered;
}

void BundledAssets::RegisterMeshes(const Modelling::MeshBatchContainer& container) {
  for (const auto& item : container.Contents) Shared<Registry>().meshes[AssetId(item.AssetId)] = item.Mesh;
}

void BundledAssets::RegisterMeshes(std::span<const MeshBatchRef> batches) {
  for (const MeshBatchRef& container : batches) {
    if (container) RegisterMeshes(*container);
  }
}

Routine BundledAssets::RegisterAssetPackSpritesheets(Progress progress) {
  const auto packs = SpritesheetAssetPackNames();
  for (size_t i = 0; i < packs.size() && InstalledAssetPacks().contains(packs[i]); ++i) {
    const auto file = AssetBundle::BundlePath(InstalledAssetPacks().at(packs[i]), packs[i]);
    // The lambda may refer to local variables because co_await keeps this coroutine's frame alive
    // until the bundle is done. Progress is spread evenly over the packs: halfway through the
    // third of four packs, it is (2 + 0.5) / 4 = 0.625.
    co_await RegisterSpriteSheetBundle(packs[i], AssetBundle::LoadFromFile(file), [&](float fraction) {
      if (progress) progress((static_cast<float>(i) + fraction) / static_cast<float>(packs.size()));
    });
  }
}

bool BundledAssets::ContainsUnregisteredSpritesheets(const std::string& packName) {
  return std::ranges::count(SpritesheetAssetPackNames(), packName) > 0 &&
         !Shared<Registry>().packs.contains(packName);
}

Routine BundledAssets::RegisterSpriteSheetBundle(std::string packName, AssetBundleRef bundle,
                                                 Progress progress) {
  if (!bundle) co_return;
  // The name is added before the first wait, so ContainsUnregisteredSpritesheets already returns
  // false while the sheets are loading. It also stays false if a sheet fails to load. After a null
  // bundle, the pack still counts as unregistered.
  Shared<Registry>().packs.insert(packName);
  auto sheets = bundle->GetAllAssetNames();
  std::erase_if(sheets, [](const std::string& name) {
    return !name.ends_with(SpritesheetDescription::kFileExtension);
  });
  ReportInformation("Registering asset pack \"{}\" spritesheets", packName);
  for (size_t i = 0; i < sheets.size(); ++i) {
    // This is reported before the sheet is loaded: with four sheets the first value is 0.25, and 1
    // is reached while the last sheet is still to come.
    if (progress) progress(static_cast<float>(i + 1) / static_cast<float>(sheets.size()));
    co_await RegisterBundledSheet(bundle, sheets[i]);
  }
}

}  // namespace Vantorel::Museum
