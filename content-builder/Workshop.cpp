/*
 * Makes products in parallel, and skips those whose fingerprint and files are still as the last
 * run left them. The constructor loads the last record from made.json, Add collects products, and
 * Run makes them, removes abandoned files and writes the new record. The content passes through
 * the Storeroom on its way to the output folder. Fingerprints connect the steps: they decide what
 * is up to date, and are a part of the Storeroom's keys.
 */
#include "Workshop.h"

#include <fmt/format.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <exception>
#include <fstream>
#include <mutex>
#include <optional>
#include <sstream>
#include <thread>

#include "Json.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

Fingerprint& Fingerprint::Add(std::string_view bytes) {
  const auto mix = [this](uint8_t byte) { hash_ = (hash_ ^ byte) * 0x100000001b3; };
  for (const char byte : bytes) mix(static_cast<uint8_t>(byte));
  // A zero byte still changes the hash, because the multiplication follows the XOR.
  mix(0);  // marks the end of a part, so that "ab", "c" and "a", "bc" differ
  return *this;
}

Fingerprint& Fingerprint::AddFile(const fs::path& file) {
  return Add(ReadFile(file));
}

std::string Fingerprint::Text() const {
  // Padded with zeros to 16 digits, so that all fingerprints have the same length.
  return fmt::format("{:016x}", hash_);
}

Workshop::Workshop(fs::path output, Storeroom storeroom)
    : output_(std::move(output)), recordFile_(output_ / "made.json"), storeroom_(std::move(storeroom)) {
  if (!fs::exists(recordFile_)) return;
  // Invalid JSON gives a discarded value here and no exception. lastTime_ then stays empty, and
  // everything is made again.
  const auto record = Json::parse(ReadFile(recordFile_), nullptr, false);
  if (record.is_object()) lastTime_ = record.get<Record>();
}

void Workshop::Add(Product product) {
  const auto known = std::ranges::find(products_, product.file, &Product::file);
  if (known == products_.end()) return products_.push_back(std::move(product));
  // The same product may be added repeatedly, and only the first is kept. Equal paths with
  // different ingredients are an error, as one would overwrite the other.
  if (known->ingredients.Text() != product.ingredients.Text())
    throw std::runtime_error(fmt::format("two different things are to be made as {}", product.file));
}

bool Workshop::Run() {
  // The fingerprint of this program is a part of all others, because a new version of the program may make
  // different files from the same sources.
  const std::string program = Fingerprint().AddFile("/proc/self/exe").Text();

  // One element for each product, which stays empty if making it fails. No lock is needed, as each
  // call of the lambda writes only to its own element.
  std::vector<std::optional<std::string>> made(products_.size());
  std::mutex printing;
  InParallel(products_.size(), [&](size_t i) {
    Product& product = products_[i];
    // Changes the product's own ingredients, so the comparison in Add only works for products that
    // are added before Run.
    const std::string fingerprint = product.ingredients.Add(program).Text();
    try {
      if (!IsUpToDate(product, fingerprint)) Make(product, fingerprint);
      made[i] = fingerprint;
    } catch (const std::exception& problem) {
      const std::lock_guard lock(printing);
      fmt::print(stderr, "{}: {}\n", product.file, problem.what());
    }
  });

  Record record;
  for (size_t i = 0; i < made.size(); ++i) {
    if (!made[i]) continue;
    record[products_[i].file] = *made[i];
    // The other names need entries of their own, so that RemoveAbandoned keeps them while they are
    // in use and deletes them later.
    for (const std::string& name : products_[i].otherNames) record[name] = *made[i];
  }
  // Compares the last record with the new one, so a product that failed this time also loses its
  // file from the last run.
  RemoveAbandoned(record);
  storeroom_.Tidy();
  WriteFile(recordFile_, Json(record).dump(1));
  // An empty element stands for a failed product, so this is true only if there is none. It is
  // also true if nothing was added.
  return std::ranges::count(made, std::optional<std::string>()) == 0;
}

bool Workshop::IsUpToDate(const Product& product, const std::string& fingerprint) const {
  const auto last = lastTime_.find(product.file);
  const auto exists = [this](const std::string& file) { return fs::exists(output_ / file); };
  // The files are checked as well as the fingerprint, so a product is made again if somebody has
  // deleted it or one of its other names.
  return last != lastTime_.end() && last->second == fingerprint && exists(product.file) &&
         std::ranges::all_of(product.otherNames, exists);
}

void Workshop::Make(const Product& product, const std::string& fingerprint) const {
  const std::string key = Fingerprint().Add(product.file).Add(fingerprint).Text();
  WriteFile(output_ / product.file, storeroom_.Fetch(key, product.make));
  for (const std::string& name : product.otherNames) {
    fs::create_directories((output_ / name).parent_path());
    // WriteFile puts a new file in place of the old one, to which an existing link would still
    // lead. Removing it also makes room for the new link, and does nothing if there is none.
    fs::remove(output_ / name);
    fs::create_hard_link(output_ / product.file, output_ / name);
  }
}

void Workshop::RemoveAbandoned(const Record& made) const {
  for (const auto& [file, fingerprint] : lastTime_) {
    if (!made.contains(file)) fs::remove(output_ / file);
  }
}

void InParallel(size_t count, const std::function<void(size_t)>& work) {
  std::atomic<size_t> next = 0;
  std::exception_ptr problem;
  std::mutex problemLock;
  const auto worker = [&] {
    // next++ is atomic, so each index goes to exactly one thread. Every thread goes one step past
    // the end before it stops.
    for (size_t i = next++; i < count; i = next++) {
      try {
        work(i);
      } catch (...) {
        const std::lock_guard lock(problemLock);
        problem = std::current_exception();
      }
    }
  };
  {
    std::vector<std::jthread> threads;
    const size_t cores = std::max(1u, std::thread::hardware_concurrency());
    // Begins at 1 because the current thread is a worker too. With 4 cores and 10 items, 3 threads
    // are started; with one item or none, no thread is.
    for (size_t i = 1; i < std::min(cores, count); ++i) threads.emplace_back(worker);
    worker();
  }
  // Reached only when the block above has joined all threads, so all the work has ended before the
  // caller sees the exception.
  if (problem) std::rethrow_exception(problem);
}

std::string ReadFile(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw std::runtime_error(fmt::format("can't read {}", file.string()));
  return std::move(std::ostringstream() << stream.rdbuf()).str();
}

void WriteFile(const fs::path& file, std::string_view bytes) {
  fs::create_directories(file.parent_path());
  // Written beside the target, so that the rename stays within one folder. Until then, readers see
  // the old file or none. The process ID keeps the names of parallel builds apart.
  const fs::path unfinished = fmt::format("{}.{}.part", file.string(), getpid());
  std::ofstream stream(unfinished, std::ios::binary);
  stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  stream.close();
  // Checked after close, which may be the first call to notice that buffered bytes can't be
  // written. The target is then left untouched.
  if (!stream) throw std::runtime_error(fmt::format("can't write {}", file.string()));
  fs::rename(unfinished, file);
}

}  // namespace ContentBuilder
