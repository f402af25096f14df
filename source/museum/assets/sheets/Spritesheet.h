#pragma once

#include "engine/base/Event.h"
#include "engine/routines/Routine.h"
#include "museum/assets/packs/AssetBundle.h"
#include "museum/assets/sheets/SpritesheetDescription.h"
#include "museum/assets/sheets/SpritesheetMaterials.h"

namespace Vantorel::Museum {

class Spritesheet;
using SpritesheetRef = std::shared_ptr<Spritesheet>;

// A sprite sheet of the museum and its texture. After the texture was loaded once, a small copy stays in
// memory and is shown while the full texture is unloaded.
//
//   renderer.SetMaterial(sheet->GetMaterial(*standard, "lobby", BlendMode::AlphaBlend, 0));
//   renderer.frame = sheet->ToAtlasFrame(frame);
class Spritesheet : public SpritesheetDescription,
                    public Engine::Object,
                    public std::enable_shared_from_this<Spritesheet> {
 public:
  using TextureRef = std::shared_ptr<Engine::Texture>;

  // Returns a sheet from the game's content, for example "museum/rooms/main-lobby.ss-json". Each file is read
  // only once. Returns null if the file is missing or damaged, and reports this.
  static SpritesheetRef Load(const std::string& file);
  // Throws JsonProblem if the text is invalid.
  static SpritesheetRef FromJson(const std::string& text, const std::string& name = "");

  Spritesheet(std::string name, SpritesheetDescription description);

  // The name of the sheet's file, without the ending. If it contains the id of a room, the sheet belongs to
  // this room.
  const std::string name;
  // The number of objects that need the full texture. While it isn't 0, UnloadSheet does nothing.
  int locks = 0;

  // From now on, the texture is loaded from this asset pack instead of the game's own content.
  void AssetBundleMode(AssetBundleRef packWithTexture) { assetBundle_ = std::move(packWithTexture); }

  // Loads the full texture, with a timeout of five seconds. The routine ends immediately if the texture is
  // loaded or another call is already loading it.
  Engine::Routine LoadSheetC();
  void LoadSheet();
  // Replaces the full texture by its small copy, unless the sheet is locked.
  void UnloadSheet();
  // Unloads the full texture and its small copy, even if the sheet is locked.
  void FullUnload();

  bool IsLoaded() const { return texture_ != nullptr; }
  // The full texture if it is loaded, otherwise its small copy. Null before the first load.
  const TextureRef& GetTexture() const { return texture_ ? texture_ : lowRes_; }
  Engine::Event<const TextureRef&> TextureUpdated;

  // Returns a material that always shows the current texture. Calls with the same key, blend mode and draw
  // order get the same material.
  Engine::MaterialRef GetMaterial(const Engine::MeshMaterial& defaultMaterial, const std::string& key,
                                  BlendMode blend, int drawOrderAdjustment);

  // Spare: not called by the game, but code outside this repository may use this function.
  // Like GetMaterial, but returns a new material for each call.
  Engine::MaterialRef GetUniqueMaterial(const Engine::MeshMaterial& defaultMaterial,
                                        const std::string& suffix, BlendMode blend, int drawOrderAdjustment);

 private:
  struct Textures;

  static Engine::Routine LoadTextureOf(SpritesheetRef sheet);
  void StartLoad();
  void MarkLoadAsFinished();
  void OnTextureLoaded(const Textures& textures);
  void OnLoadFailed(bool timedOut);
  void UpdateTextureOfMaterials();

  struct Textures {
    TextureRef full, lowRes;
  };
  AssetBundleRef assetBundle_;
  TextureRef texture_, lowRes_;
  SpritesheetMaterials materials_;
  double loadDeadline_ = -1;  // in seconds of real time; negative if nothing is loading
  int loadNumber_ = 0;        // number of the current load; the results of earlier ones are ignored
  bool failureReported_ = false;
};

}  // namespace Vantorel::Museum

template <>
struct Engine::JsonCodec<Vantorel::Museum::SpritesheetRef> {
  static void Read(JsonReader&, const Json& json, Vantorel::Museum::SpritesheetRef& value);
};
