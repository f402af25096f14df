/*
 * Downloads asset packs over HTTP and finds out which ones are installed. Both tasks fetch the
 * server's metadata and compare its MD5 with that of a file: a state request checks the installed
 * file, and a download checks its temporary file before moving it into the folder for the pack's
 * version. Callers learn the outcome through callbacks. Hashing runs in the background, and
 * addresses and paths come from the shared CdnLayout.
 */
#include "museum/assets/packs/CDNAssetBundleLoader.h"

#include "engine/files/Http.h"
#include "engine/routines/Background.h"
#include "museum/assets/Digest.h"
#include "museum/assets/packs/CdnLayout.h"
#include "museum/assets/packs/KnownPacks.h"
#include "services/Uuid.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;
namespace fs = std::filesystem;

namespace {

using Outcome = HttpResponse::Outcome;
using Pack = AssetBundleMetaData;

constexpr double kSecondsBetweenReports = 0.4;

// The server's description of a pack's file.
struct GCNFileMetadata {
  std::string size;      // in bytes
  std::string md5Hash;   // in base64
  FIELDS(size, md5Hash)  // the names in the server's JSON
};

// The response is kept beside the parsed metadata so that a failed request can be turned into a
// PackError later. The metadata is empty if the request failed or its JSON couldn't be read.
struct MetadataResult {
  HttpResponse response;
  std::optional<GCNFileMetadata> metadata;
};

const char* ResultName(Outcome outcome) {
  switch (outcome) {
    case Outcome::Success:
      return "Success";
    case Outcome::HttpError:
      return "HttpError";
    case Outcome::NetworkError:
      return "NetworkError";
    case Outcome::FileError:
      return "FileError";
    case Outcome::Cancelled:
      return "Cancelled";
  }
  return "";
}

void LogWebException(const HttpResponse& response, std::string_view text, const std::string& add) {
  ReportError("Error: {0} \nResult:{1} \n{2}\n:{3} \n|{4}", response.error, ResultName(response.outcome),
              response.code, text, add);
}

// Downloads the description of a pack's file. Reports an error if this fails.
Routine GetGCNMetadata(Pack pack, MetadataResult& answer) {
  const std::string address = Shared<CdnLayout>().GetMetadataURL(pack);
  answer.response = co_await Http::Get(address);
  if (!answer.response.Succeeded()) {
    LogWebException(answer.response, answer.response.body,
                    fmt::format("Can't get metadata for {} v{}", pack.Name, pack.Version));
  } else if (GCNFileMetadata read; FromJsonText(answer.response.body, read, address)) {
    answer.metadata = read;
  }
}

bool FileDownloaded(const fs::path& file, const GCNFileMetadata& metadata) {
  const auto digest = CalculateFileMD5(file);
  // A missing digest is rejected before the comparison, so a file that couldn't be hashed never
  // counts as downloaded.
  return digest && digest == Md5FromBase64(metadata.md5Hash);
}

// Looks for a file of any older version, which means that the pack needs an update. The version is
// lowered before each check: for version 3, the folders v2, v1 and v0 are tried, but not v3. The
// pack is a copy, so the caller's version stays as it is.
bool CheckPendingUpdate(const CdnLayout& layout, Pack pack) {
  while (pack.Version-- > 0) {
    if (Exists(layout.GetDLPath(pack))) return true;
  }
  return false;
}

PackStatus GetInstallStatus(const CdnLayout& layout, const Pack& pack, const GCNFileMetadata& metadata) {
  if (FileDownloaded(layout.GetDLPath(pack), metadata)) return PackStatus::Completed;
  return CheckPendingUpdate(layout, pack) ? PackStatus::Pending : PackStatus::NotInstalled;
}

auto GetInstallStatusInBackground(const Pack& pack, const GCNFileMetadata& metadata) {
  // The task gets its own copies of the layout, pack and metadata, so it doesn't depend on objects
  // that the main code may change or destroy.
  return Background::Run(
      [layout = Shared<CdnLayout>(), pack, metadata] { return GetInstallStatus(layout, pack, metadata); });
}

// Adds exactly one state to `found`. Without metadata, the installed file can't be judged, so the
// status is Unknown and the error is NetworkError whatever the cause was, and the pack adds
// nothing to the total size.
Routine AddPackState(Pack pack, Services::PackStates& found) {
  MetadataResult metadataFromServer;
  co_await GetGCNMetadata(pack, metadataFromServer);
  if (!metadataFromServer.metadata) {
    found.states.push_back({pack.Name, PackStatus::Unknown, PackError::NetworkError});
    co_return;
  }
  const PackStatus status = co_await GetInstallStatusInBackground(pack, *metadataFromServer.metadata);
  found.states.push_back({pack.Name, status});
  // Installed packs are counted too, so this is the size of the packs and not of what remains to
  // be downloaded. The size from the settings is used if the server's text isn't a number.
  found.totalSize += Parsing::TryParse<uint64_t>(metadataFromServer.metadata->size).value_or(pack.Size);
}

// Handles the packs one after another, so the states have the order of the names. The callback is
// called once, after the last pack; an unknown name gets an error state and doesn't stop the
// others.
Routine GetAssetPackState(IAssetBundleLoader::Packs packs, IAssetBundleLoader::StateCallback callback) {
  Services::PackStates found;
  for (const std::string& name : packs) {
    if (const Pack* pack = KnownPacks::GetMetaData(name)) {
      co_await AddPackState(*pack, found);
    } else {
      found.states.push_back({name, PackStatus::Unknown, PackError::PackUnavailable});
    }
  }
  callback(found.totalSize, found.states);
}

// The folder for downloads whose checksum hasn't been verified yet. It is emptied before the first download
// of each run, because an earlier run may have been killed during a download.
class TemporaryDownloadFolder {
 public:
  TemporaryDownloadFolder() { Delete(folder_); }
  // A new name for each download keeps simultaneous downloads of the same pack from writing to one
  // file.
  fs::path NewFile() const { return folder_ / Services::NewUuid(); }

 private:
  // Lies inside DL_FOLDER so that a finished file can normally be renamed into place instead of
  // copied.
  const fs::path folder_ = Shared<CdnLayout>().DL_FOLDER / "incoming";
};

// Downloads one pack, verifies its checksum and moves the file into the pack's folder.
class PackDownload {
 public:
  PackDownload(const Pack& pack, std::string address, IAssetBundleLoader::DownloadCallback callback)
      : pack_(pack),
        callback_(std::move(callback)),
        info_{.name = pack.Name, .size = pack.Size},
        address_(std::move(address)),
        file_(Shared<CdnLayout>().GetDLPath(pack)),
        temporaryFile_(Shared<TemporaryDownloadFolder>().NewFile()) {}
  // Cleans up after every failure. After a successful install, the file has already been moved
  // away from this path.
  ~PackDownload() { Delete(temporaryFile_); }

  // Reports Pending, then Downloading at least once, then Transferring and Completed. A failure
  // ends this sequence with Failed or WaitingForWifi.
  Routine Run() {
    ReportStatus(PackStatus::Pending);
    ReportInformation("Downloading from asset bundle from: {}", address_);
    const auto transfer = Http::Download(address_, temporaryFile_);
    co_await ReportProgress(transfer);
    const HttpResponse& response = transfer->Result();
    if (!response.Succeeded()) {
      constexpr std::string_view kTextInsteadOfFile = "[This is a file/asset pack]";
      LogWebException(response, kTextInsteadOfFile,
                      response.error + " : download asset bundle from bundleURL: " + address_);
      co_return FailDownload(response);
    }
    co_await Install();
  }

 private:
  Routine ReportProgress(Http::Transfer transfer) {
    while (true) {
      // Read before the byte count. In the opposite order, the transfer could finish between the
      // two, and the last report would lack the final bytes.
      const bool finished = !transfer->Waiting();
      info_.bytesDownloaded = transfer->BytesReceived();
      ReportStatus(PackStatus::Downloading);
      if (finished) co_return;
      // Returns early when the transfer finishes, so the end is reported without waiting for the
      // rest of the interval.
      co_await Services::WaitAtMost(kSecondsBetweenReports, transfer);
    }
  }

  Routine Install() {
    MetadataResult metadataFromServer;
    co_await GetGCNMetadata(pack_, metadataFromServer);
    // If the request succeeded but its JSON couldn't be read, the outcome is still Success, which
    // FailDownload reports as InternalError.
    if (!metadataFromServer.metadata) co_return FailDownload(metadataFromServer.response);
    const bool isChecksumCorrect = co_await VerifyChecksumInBackground(*metadataFromServer.metadata);
    if (!isChecksumCorrect) co_return FailAfterDownload("the asset pack has arrived damaged");
    if (const std::error_code problem = MoveToPackFolder()) co_return FailAfterDownload(problem.message());
    co_await ReportInstalled();
  }

  std::shared_ptr<Pending<bool>> VerifyChecksumInBackground(const GCNFileMetadata& metadata) const {
    return Background::Run([file = temporaryFile_, metadata] { return FileDownloaded(file, metadata); });
  }

  Routine ReportInstalled() {
    info_.transferProgress = 1;
    ReportStatus(PackStatus::Transferring);
    // Puts Completed into a later frame than Transferring, so code that looks at the status once a
    // frame can see both.
    co_await NextFrame{};
    ReportStatus(PackStatus::Completed);
    KnownPacks::LogDLStatusEvent("CDNDownloadSuccess", pack_.Name, pack_.Version);
  }

  // Returns an empty error code on success. The version's folder may not exist yet, and rename
  // would fail without it. An existing file at the destination is replaced.
  std::error_code MoveToPackFolder() const {
    std::error_code problem;
    fs::create_directories(file_.parent_path(), problem);
    if (!problem) fs::rename(temporaryFile_, file_, problem);
    return problem;
  }

  void FailAfterDownload(const std::string& message) {
    ReportError("{}: {}", address_, message);
    ReportStatus(PackStatus::Failed, PackError::InternalError);
  }

  // Translates the outcome for the callback. No connection gives WaitingForWifi; status 404 gives
  // DownloadNotFound, and another HTTP error such as 500 gives NetworkError. Everything else,
  // including a cancelled transfer after its warning, ends as InternalError.
  void FailDownload(const HttpResponse& response) {
    constexpr int kNotFound = 404;
    if (response.outcome == Outcome::NetworkError)
      return ReportStatus(PackStatus::WaitingForWifi, PackError::NetworkError);
    if (response.outcome == Outcome::HttpError)
      return ReportStatus(PackStatus::Failed,
                          response.code == kNotFound ? PackError::DownloadNotFound : PackError::NetworkError);
    if (response.outcome == Outcome::Cancelled)
      ReportWarning("Non error download status returned on error! {}", ResultName(response.outcome));
    ReportStatus(PackStatus::Failed, PackError::InternalError);
  }

  void ReportStatus(PackStatus status, PackError error = PackError::NoError) {
    info_.status = status;
    info_.error = error;
    callback_(info_);
  }

  const Pack pack_;
  const IAssetBundleLoader::DownloadCallback callback_;
  AssetBundleInfo info_;
  const std::string address_;
  const fs::path file_, temporaryFile_;
};

// Keeps the PackDownload alive in this coroutine until Run has finished, because Run and the
// routines it awaits use its members.
Routine Download(Pack pack, std::string address, IAssetBundleLoader::DownloadCallback callback) {
  PackDownload download(pack, std::move(address), std::move(callback));
  co_await download.Run();
}

}  // namespace

Routine CDNAssetBundleLoader::DownloadFile(const Pack& file, std::function<void(const fs::path&)> callback) {
  const CdnLayout& layout = Shared<CdnLayout>();
  return Download(file, layout.GetFileStoreURL(file),
                  [callback, path = layout.GetDLPath(file)](const AssetBundleInfo& info) {
                    if (info.status == PackStatus::Completed) callback(path);
                  });
}

void CDNAssetBundleLoader::DownloadAssetPackAsync(const Packs& packs, DownloadCallback callback) {
  for (const std::string& name : packs) {
    if (const Pack* pack = KnownPacks::GetMetaData(name)) {
      // Each pack gets its own coroutine and its own copy of the callback, so reports for
      // different packs can be interleaved. The name in the info tells them apart.
      CoroutineDirector::StartCoroutine(Download(*pack, Shared<CdnLayout>().GetDLURL(*pack), callback));
    } else {
      // Only the name and the error are set here, so callers must check the error and not just the
      // status.
      callback({.name = name, .error = PackError::PackUnavailable});
    }
  }
}

void CDNAssetBundleLoader::GetAssetPackStateAsync(const Packs& packs, StateCallback callback) {
  CoroutineDirector::StartCoroutine(GetAssetPackState(packs, std::move(callback)));
}

void CDNAssetBundleLoader::RequestToUseMobileDataAsync(MobileDataCallback callback) {
  callback({.allowed = true});
}

std::optional<fs::path> CDNAssetBundleLoader::GetAssetPackPath(const std::string& packName) const {
  const Pack* pack = KnownPacks::GetMetaData(packName);
  // This is the folder for the pack's current version, not the file, and it is returned even if
  // nothing has been downloaded.
  return pack ? std::optional(Shared<CdnLayout>().GetDLDirectory(*pack)) : std::nullopt;
}

}  // namespace Vantorel::Museum
