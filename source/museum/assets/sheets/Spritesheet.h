#pragma once

#include "engine/base/Event.h"
#include "engine/routines/Routine.h"
#include "museum/assets/packs/AssetBundle.h"
#include "museum/assets/sheets/SheetDescription.h"
#include "museum/assets/sheets/SheetMaterials.h"

namespace Vantorel::Museum {

class Spritesheet;
using SpritesheetRef = std::shared_ptr<Spritesheet>;

// An atlas of the museum. Once its texture has been loaded, a small copy stands in whenever that is unloaded.
//
//   renderer.SetMaterial(sheet->GetMaterial(*standard, "lobby", BlendMode::AlphaBlend, 0));
//   renderer.frame = sheet->MapFrame(frame);
class Spritesheet : public SheetDescription,
                    public Engine::Object,
                    public std::enable_shared_from_this<Spritesheet> {
 public:
  using TextureRef = std::shared_ptr<Engine::Texture>;

  // A built-in sheet, shared by all who ask for it: "museum/sheets/lobby.ss-json". None when it is missing or
  // damaged, which is reported.
  static SpritesheetRef Load(const std::string& file);
  // Throws JsonProblem.
  static SpritesheetRef FromJson(const std::string& text, const std::string& name = "");

  Spritesheet(std::string name, SheetDescription description);

  // That of its file. It belongs to the room whose id is a part of this.
  const std::string name;
  // How many need the full texture to stay.
  int locks = 0;

  // From now on the texture comes from this bundle instead of the game's own content.
  void AssetBundleMode(AssetBundleRef bundle) { assetBundle_ = std::move(bundle); }

  // Loads the full texture, for five seconds at most. Ends at once when another load is under way.
  Engine::Routine LoadSheetC();
  void LoadSheet();
  // Falls back on the small copy, unless it is locked.
  void UnloadSheet();
  // Drops both textures, whatever the locks.
  void FullUnload();

  bool IsLoaded() const { return texture_ != nullptr; }
  // The full one, else the small copy; none before the first load.
  const TextureRef& GetTexture() const { return texture_ ? texture_ : lowRes_; }
  Engine::Event<const TextureRef&> TextureUpdated;

  // One for all who ask with the same key, blend mode and order; or a new one. Both follow the texture.
  Engine::MaterialRef GetMaterial(const Engine::MeshMaterial& defaultMaterial, const std::string& key,
                                  BlendMode blend, int drawOrderAdjustment);

  // Spare: nothing calls these at present.
  Engine::MaterialRef GetUniqueMaterial(const Engine::MeshMaterial& defaultMaterial,
                                        const std::string& suffix, BlendMode blend, int drawOrderAdjustment);

 private:
  struct Textures {
    TextureRef full, lowRes;
  };

  static Engine::Routine AwaitLoad(SpritesheetRef self);
  void StartLoad();
  void EndLoad();
  void OnTextureLoaded(const Textures& textures);
  void OnLoadFailed(bool timedOut);
  void ShowTexture();

  AssetBundleRef assetBundle_;
  TextureRef texture_, lowRes_;
  SheetMaterials materials_;
  double loadDeadline_ = -1;  // in real time
  int loadNumber_ = 0;        // what another load brings is dropped
  bool failureReported_ = false;
};

}  // namespace Vantorel::Museum

template <>
struct Engine::JsonCodec<Vantorel::Museum::SpritesheetRef> {
  static void Read(JsonReader&, const Json& json, Vantorel::Museum::SpritesheetRef& value);
};
