/*
 * Builds the queued output files in parallel and remembers their fingerprints in made.json, so
 * that the next build can skip what hasn't changed. The constructor loads the fingerprints of the
 * last build, Add collects files, and Run builds them, deletes obsolete ones and saves the new
 * fingerprints. Content comes from the BuildCache, which calls a file's `make` function only if it
 * has no entry. The helpers for parallel work and for reading and writing files are at the end.
 */
#include "BuildQueue.h"

#include <fmt/format.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <exception>
#include <fstream>
#include <mutex>
#include <sstream>
#include <thread>

#include "Json.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

// This is the 64-bit FNV-1a hash. The result depends on the order of the parts, so callers must
// add them in a constant order.
Fingerprint& Fingerprint::Add(std::string_view bytes) {
  const auto mix = [this](uint8_t byte) { hash_ = (hash_ ^ byte) * 0x100000001b3; };
  for (const char byte : bytes) mix(static_cast<uint8_t>(byte));
  mix(0);  // marks the end of a part, so that "ab", "c" and "a", "bc" differ
  return *this;
}

Fingerprint& Fingerprint::AddFile(const fs::path& file) {
  return Add(ReadFile(file));
}

std::string Fingerprint::Text() const {
  return fmt::format("{:016x}", hash_);
}

BuildQueue::BuildQueue(fs::path output, BuildCache cache)
    : output_(std::move(output)), fingerprintsFile_(output_ / "made.json"), cache_(std::move(cache)) {
  if (!fs::exists(fingerprintsFile_)) return;
  // With `false`, invalid JSON gives a discarded value instead of an exception. It isn't an
  // object, so previousFingerprints_ stays empty and every file counts as outdated.
  const auto fingerprints = Json::parse(ReadFile(fingerprintsFile_), nullptr, false);
  if (fingerprints.is_object()) previousFingerprints_ = fingerprints.get<Fingerprints>();
}

void BuildQueue::Add(OutputFile outputFile) {
  const auto existing = std::ranges::find(files_, outputFile.file, &OutputFile::file);
  if (existing == files_.end()) {
    files_.push_back(std::move(outputFile));
    return;
  }
  const Fingerprint &existingFingerprint = existing->sourcesFingerprint,
                    &newFingerprint = outputFile.sourcesFingerprint;
  if (existingFingerprint != newFingerprint)
    throw std::runtime_error(fmt::format("two different files have the same path {}", outputFile.file));
}

bool BuildQueue::Run() {
  const std::vector<FingerprintIfBuilt> fingerprints = BuildOutdatedFiles();
  Fingerprints fingerprintsByPath;
  for (size_t i = 0; i < files_.size(); ++i) {
    const auto& fingerprint = fingerprints[i];
    const bool couldBuildFile = fingerprint.has_value();
    // A file that failed gets no entry, so the next build tries it again. If the last build made
    // it, RemoveObsoleteFiles deletes that older output.
    if (!couldBuildFile) continue;
    fingerprintsByPath[files_[i].file] = *fingerprint;
    // Hard links are listed under their own paths, or RemoveObsoleteFiles would delete them in the
    // next build.
    for (const std::string& path : files_[i].hardLinkPaths) fingerprintsByPath[path] = *fingerprint;
  }
  RemoveObsoleteFiles(fingerprintsByPath);
  cache_.DeleteUnusedFiles();
  WriteFile(fingerprintsFile_, Json(fingerprintsByPath).dump(1));
  const bool couldBuildAllFiles = std::ranges::all_of(fingerprints, &FingerprintIfBuilt::has_value);
  return couldBuildAllFiles;
}

std::vector<BuildQueue::FingerprintIfBuilt> BuildQueue::BuildOutdatedFiles() {
  // The fingerprint of this program is a part of all others, because a new version of the program may make
  // different files from the same sources.
  const std::string programFingerprint = Fingerprint().AddFile("/proc/self/exe").Text();

  // Has its full size from the start, so each thread can write to its own element without a lock.
  std::vector<FingerprintIfBuilt> fingerprints(files_.size());
  std::mutex printing;
  RunInParallel(files_.size(), [&](size_t i) {
    OutputFile& outputFile = files_[i];
    // Add changes the stored fingerprint itself, so after this the file no longer compares equal
    // to a newly added duplicate.
    const std::string fingerprint = outputFile.sourcesFingerprint.Add(programFingerprint).Text();
    // Catching problems here, for each file, lets the others still be built. The missing
    // fingerprint then makes Run return false.
    try {
      if (!IsUpToDate(outputFile, fingerprint)) Write(outputFile, fingerprint);
      fingerprints[i] = fingerprint;
    } catch (const std::exception& problem) {
      const std::lock_guard lock(printing);
      fmt::print(stderr, "{}: {}\n", outputFile.file, problem.what());
    }
  });
  return fingerprints;
}

bool BuildQueue::IsUpToDate(const OutputFile& outputFile, const std::string& fingerprint) const {
  const auto last = previousFingerprints_.find(outputFile.file);
  const auto exists = [this](const std::string& file) { return fs::exists(output_ / file); };
  return last != previousFingerprints_.end() && last->second == fingerprint && exists(outputFile.file) &&
         std::ranges::all_of(outputFile.hardLinkPaths, exists);
}

void BuildQueue::Write(const OutputFile& outputFile, const std::string& fingerprint) const {
  // The path is a part of the key, so two files with equal fingerprints have separate entries in
  // the cache.
  const std::string key = Fingerprint().Add(outputFile.file).Add(fingerprint).Text();
  WriteFile(output_ / outputFile.file, cache_.GetOrMake(key, outputFile.make));
  for (const std::string& name : outputFile.hardLinkPaths) {
    fs::create_directories((output_ / name).parent_path());
    // A hard link can't be created over an existing file. The old link has to be replaced in any
    // case: WriteFile renames a new file into place, so the link would still lead to the old
    // content.
    fs::remove(output_ / name);
    fs::create_hard_link(output_ / outputFile.file, output_ / name);
  }
}

void BuildQueue::RemoveObsoleteFiles(const Fingerprints& fingerprintsOfBuiltFiles) const {
  for (const auto& [file, fingerprint] : previousFingerprints_) {
    const bool isObsolete = !fingerprintsOfBuiltFiles.contains(file);
    if (isObsolete) fs::remove(output_ / file);
  }
}

void RunInParallel(size_t count, const std::function<void(size_t)>& work) {
  std::atomic<size_t> nextIndex = 0;
  std::exception_ptr problem;
  std::mutex problemLock;
  const auto workUntilDone = [&] {
    // Each thread takes the next free index, so slow items don't hold up the rest, and no index is
    // used twice.
    for (size_t i = nextIndex++; i < count; i = nextIndex++) {
      try {
        work(i);
      } catch (...) {
        const std::lock_guard lock(problemLock);
        // The remaining items are still worked on. If several fail, the last exception stored is
        // the one thrown.
        problem = std::current_exception();
      }
    }
  };
  {
    std::vector<std::jthread> threads;
    const size_t cores = std::max(1u, std::thread::hardware_concurrency());
    // The current thread works too: 3 items on 8 cores start 2 further threads.
    // hardware_concurrency can return 0, hence the minimum of 1 above.
    const size_t threadCount = std::min(cores, count);
    constexpr size_t currentThread = 1;
    while (threads.size() + currentThread < threadCount) threads.emplace_back(workUntilDone);
    workUntilDone();  // in the current thread
  }
  // The jthreads have joined at the end of the block above, so `problem` can be read without the
  // lock.
  if (problem) std::rethrow_exception(problem);
}

std::string ReadFile(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw std::runtime_error(fmt::format("can't read {}", file.string()));
  return std::move(std::ostringstream() << stream.rdbuf()).str();
}

void WriteFile(const fs::path& file, std::string_view bytes) {
  fs::create_directories(file.parent_path());
  // The process ID keeps builds that run at the same time from writing to the same unfinished
  // file. Renaming it at the end means that `file` never has half of its content.
  const fs::path unfinished = fmt::format("{}.{}.part", file.string(), getpid());
  std::ofstream stream(unfinished, std::ios::binary);
  stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  // Closing writes out what is still buffered, so the check has to come after it to notice a full
  // disk.
  stream.close();
  if (!stream) throw std::runtime_error(fmt::format("can't write {}", file.string()));
  fs::rename(unfinished, file);
}

}  // namespace ContentBuilder
