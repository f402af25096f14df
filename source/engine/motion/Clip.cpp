/*
 * Turns the JSON text of a clip into sorted tracks and events, and samples a track at a given
 * time. Load fetches the text through the asset cache and passes it to FromText, which parses it
 * with the codecs below, drops unusable items, sorts the rest and fills in missing eases.
 * ClipTrack::At relies on this: it needs at least one key, ascending times and an ease in each key
 * after the first.
 */
#include "engine/motion/Clip.h"

#include "engine/base/Assets.h"
#include "engine/base/Report.h"
#include "engine/files/Content.h"

namespace Engine {
namespace {

// The content of a clip's JSON file.
struct ClipFile {
  float length = 0;
  bool loop = false;
  Ease ease = Ease::Linear;
  std::map<std::string, std::vector<Clip::Key>> tracks;
  std::vector<Clip::Event> events;
  FIELDS(length, loop, ease, tracks, events)
};

float ReadTime(const Json& json) {
  if (!json.is_number() || json.get<float>() < 0) throw JsonProblem("the time is not a number from 0 on");
  return json.get<float>();
}

// Removes the items that could not be parsed, whose time is still -1, and sorts the others. Returns the last
// time.
template <class Timed>
float SortByTime(std::vector<Timed>& list) {
  std::erase_if(list, [](const Timed& item) { return item.time < 0; });
  // A stable sort keeps items with equal times in the order of the file, which decides the winner
  // in ClipTrack::At.
  std::ranges::stable_sort(list, {}, &Timed::time);
  return list.empty() ? 0 : list.back().time;
}

}  // namespace

// A value in JSON is a number, a bool, a list of up to four numbers, a colour or the name of a picture. A
// single number is used for all components of the property.
template <>
struct JsonCodec<ClipValue> {
  static void Read(JsonReader& reader, const Json& json, ClipValue& value) {
    if (json.is_number() || json.is_boolean()) {
      value.numbers = Vec4(json.is_number() ? json.get<float>() : json.get<bool>());
    } else if (json.is_array() && json.size() <= 4 && std::ranges::all_of(json, &Json::is_number)) {
      // A list of fewer than four numbers leaves the remaining components as they were.
      for (size_t i = 0; i < json.size(); ++i) value.numbers[static_cast<int>(i)] = json[i].get<float>();
    } else if (json.is_string() && json.get_ref<const std::string&>().starts_with('#')) {
      Color color;
      JsonCodec<Color>::Read(reader, json, color);
      value.numbers = {color.r, color.g, color.b, color.a};
    } else if (json.is_string()) {
      JsonCodec<SpriteRef>::Read(reader, json, value.picture);
    } else {
      throw JsonProblem("expected a number, up to four in a list, a colour or the name of a picture");
    }
  }
};

template <>
struct JsonCodec<Clip::Key> {
  static void Read(JsonReader& reader, const Json& json, Clip::Key& key) {
    if (!json.is_array() || json.size() < 2 || json.size() > 3)
      throw JsonProblem("expected [time, value] or [time, value, ease]");
    const float time = ReadTime(json[0]);
    JsonCodec<ClipValue>::Read(reader, json[1], key.value);
    if (json.size() == 3) JsonCodec<Ease>::Read(reader, json[2], key.ease.emplace());
    // Set last: if reading the value or the ease throws, the time stays -1 and SortByTime removes
    // the key.
    key.time = time;
  }
};

template <>
struct JsonCodec<Clip::Event> {
  static void Read(JsonReader&, const Json& json, Clip::Event& event) {
    if (!json.is_array() || json.size() != 2 || !json[1].is_string())
      throw JsonProblem("expected [time, \"Component.Method\"]");
    event.time = ReadTime(json[0]);
    event.call = json[1].get<std::string>();
  }
};

ClipValue Mix(const ClipValue& a, const ClipValue& b, float t) {
  return {Mix(a.numbers, b.numbers, t), t < 0.5f ? a.picture : b.picture};
}

// Numbers are interpolated between two keys. A picture stays until the next key.
ClipValue ClipTrack::At(float time, ClipValueInterpolator mix) const {
  // Finds the first key after the time. With keys at 0, 1 and 3, time 2 gives next = 3 and last =
  // 1, so the fraction is 0.5. Since next->time is greater than time and last.time isn't, the
  // divisor is above zero even when keys share a time.
  const auto next = std::ranges::upper_bound(keys, time, {}, &ClipKey::time);
  if (next == keys.begin()) return next->value;
  const ClipKey& last = *std::prev(next);
  if (next == keys.end() || last.value.picture) return last.value;
  const float fraction = (time - last.time) / (next->time - last.time);
  // The ease belongs to the key that is being approached, so the first key's ease has no effect.
  return mix(last.value, next->value, Evaluate(*next->ease, fraction));
}

std::shared_ptr<const Clip> Clip::Load(const std::string& path) {
  return Assets::Load<const Clip>(path, Assets::Keep::UntilReleased, [&] {
    const std::string file = "clips/" + path + ".json";
    const auto text = ReadContentText(file);
    if (!text) ReportError("{}: the clip is missing", file);
    // A missing file is read as an empty object, which gives a clip of length 0 instead of null.
    return FromText(text.value_or("{}"), file);
  });
}

std::shared_ptr<const Clip> Clip::FromText(const std::string& animationJson, std::string source) {
  ClipFile file;
  FromJsonText(animationJson, file, source);
  auto clip = std::make_shared<Clip>();
  clip->source = std::move(source);
  clip->loop = file.loop;
  clip->events = std::move(file.events);
  float lastTime = SortByTime(clip->events);
  for (auto& [name, keyframes] : file.tracks) {
    lastTime = std::max(lastTime, SortByTime(keyframes));
    for (Key& keyframe : keyframes) keyframe.ease = keyframe.ease.value_or(file.ease);
    if (!keyframes.empty()) clip->tracks.push_back({name, std::move(keyframes)});
  }
  // A length shorter than the last key or event is extended: 1 with a last key at 1.5 becomes 1.5.
  clip->length = std::max(file.length, lastTime);
  return clip;
}

void Clip::ClearAnimationCache() {
  Assets::ForgetAssetsOfType(typeid(Clip));
}

}  // namespace Engine
