/*
 * Checks page requests, downloads and posts against a local server that answers, redirects, breaks
 * off or stays silent as each test asks, and against file addresses, which go through the same
 * calls. The tests step the world until a transfer no longer waits and then read its result.
 * Failures are told apart by outcome and code, and a failed download must leave its target as it
 * was.
 */
#include "engine/files/Http.h"

#include "engine/files/Files.h"
#include "support/LocalServer.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using Outcome = HttpResponse::Outcome;

namespace {

struct HttpTest : testing::Test {
  HttpResponse Wait(const Http::Transfer& transfer) {
    // EXPECT_TRUE doesn't end the function, so if the steps run out, the result of an unfinished
    // transfer is returned and the test goes on.
    EXPECT_TRUE(stage.StepUntil([&] { return !transfer->Waiting(); }));
    return transfer->Result();
  }

  // Members are destroyed in reverse order, so the server outlasts the world and its transfers.
  LocalServer server;
  TestWorld stage;
  std::filesystem::path folder = DataFolder(), file = folder / "levels/scene.zip";
};

}  // namespace

TEST_F(HttpTest, ARoutineGetsAPageWithItsHeaders) {
  // The page is registered under the encoded address, so ToUrlQuery has to write the space as %20.
  // The header has capitals and extra spaces, which the lookup of "x-version" and the value "3"
  // must not show.
  server.SetPage("/level?name=old%20key", "the page", "200 OK", "X-Version:  3 \r\n");
  HttpResponse answer;
  // A coroutine keeps its parameters but not the captures of its lambda, so everything is passed
  // in. The address is copied; answer is a reference and must outlive the routine.
  const auto routine = [](std::string address, HttpResponse& answer) -> Routine {
    answer = co_await Http::Get(address);
  };
  const auto address = server.Address("/level?") + ToUrlQuery({{"name", "old key"}});
  const auto handle = stage.world.routines.Start(routine(address, answer));
  EXPECT_TRUE(stage.StepUntil([&] { return !handle.IsRunning(); }));
  EXPECT_TRUE(answer.Succeeded());
  EXPECT_EQ(answer.code, 200);
  EXPECT_EQ(answer.body, "the page");
  EXPECT_EQ(answer.headers["x-version"], "3");
}

TEST_F(HttpTest, EachKindOfFailureHasItsOwnOutcome) {
  server.SetPage("/missing", "no such page", "404 Not Found");
  // The header promises 1000 bytes but 18 follow.
  server.SetRawAnswer("/cut", "HTTP/1.1 200 OK\r\nContent-Length: 1000\r\n\r\nonly the beginning");
  server.NeverAnswer("/slow");
  server.SetPage("/round", "", "302 Found", "Location: /round\r\n");
  server.SetPage("/inside", "", "302 Found", "Location: file:///etc/passwd\r\n");
  server.SetPage("/nowhere", "it has moved", "301 Moved");
  // The code is that of the last answer: 200 for the cut one, 302 where a redirect leads in a
  // circle or to a local file, and 0 if no answer came. A 301 without a Location is an ordinary
  // HTTP error. Missing files and folders get 404, as on a server.
  const struct {
    std::string address;
    Outcome outcome;
    int code;
    double timeout = 120;
  } cases[] = {
      {server.Address("/missing"), Outcome::HttpError, 404},
      {server.Address("/cut"), Outcome::NetworkError, 200},
      {server.Address("/slow"), Outcome::NetworkError, 0, 0.1},
      {server.Address("/round"), Outcome::NetworkError, 302},
      {server.Address("/inside"), Outcome::NetworkError, 302},
      {"http://127.0.0.1:1/", Outcome::NetworkError, 0},
      {"gopher://127.0.0.1/", Outcome::NetworkError, 0},
      {server.Address("/nowhere"), Outcome::HttpError, 301},
      {FileUrlOf(folder / "nothing"), Outcome::HttpError, 404},
      {FileUrlOf(file.parent_path()), Outcome::HttpError, 404},
  };
  for (const auto& [address, outcome, code, timeout] : cases) {
    ASSERT_TRUE(WriteFile(file, "the old one"));
    const HttpResponse answer = Wait(Http::Download(address, file, {.timeout = timeout}));
    EXPECT_EQ(answer.outcome, outcome) << address << ": " << answer.error;
    EXPECT_EQ(answer.code, code) << address;
    EXPECT_EQ(ReadText(file), "the old one") << address;
    // These are the 11 bytes of "the old one", so no part of the download remains under another
    // name either.
    EXPECT_EQ(SizeOf(folder), 11u) << address;
  }
}

TEST_F(HttpTest, DownloadsFollowRedirectsAndWorkForLocalFiles) {
  const std::string content(300'000, 'x');
  server.SetPage("/scene.zip", content);
  // The Location is just a path and has to be completed with the server's address.
  server.SetPage("/moved", "", "301 Moved", "Location: /scene.zip\r\n");
  const auto transfer = Http::Download(server.Address("/moved"), file);
  EXPECT_TRUE(Wait(transfer).Succeeded());
  EXPECT_EQ(transfer->Progress(), 1);
  EXPECT_EQ(ReadText(file), content);

  // The space in the new name tests the next request, where FileUrlOf has to produce an address
  // that leads back to this file.
  const HttpResponse local = Wait(Http::Download(FileUrlOf(file), folder / "old key.zip"));
  EXPECT_TRUE(local.Succeeded());
  EXPECT_EQ(local.code, 200);
  EXPECT_EQ(local.headers.at("content-length"), "300000");
  EXPECT_EQ(Wait(Http::Get(FileUrlOf(folder / "old key.zip"))).body, content);

  // The source can be read, but nothing can be created below a plain file, so the outcome is a
  // FileError.
  ASSERT_TRUE(WriteFile(folder / "file", ""));
  EXPECT_EQ(Wait(Http::Download(FileUrlOf(file), folder / "file/below")).outcome, Outcome::FileError);
}

TEST_F(HttpTest, ATransferCanBeCancelled) {
  server.NeverAnswer("/slow");
  const auto transfer = Http::Download(server.Address("/slow"), file);
  // Cancelling before the request has arrived would test a transfer that hasn't really begun.
  EXPECT_TRUE(stage.StepUntil([&] { return !server.ReceivedRequests().empty(); }));
  transfer->Cancel();
  EXPECT_EQ(Wait(transfer).outcome, Outcome::Cancelled);
  EXPECT_THAT(ListFolder(file.parent_path()), IsEmpty());
}

TEST_F(HttpTest, WaitingDownloadsDoNotDelayOtherRequests) {
  server.NeverAnswer("/slow");
  std::vector<Http::Transfer> slow;
  // These six downloads take up all the places there are, so the seventh has to wait even though
  // its source is a local file.
  for (const char* name : {"1", "2", "3", "4", "5", "6"})
    slow.push_back(Http::Download(server.Address("/slow"), folder / name));
  ASSERT_TRUE(WriteFile(file, "a scene"));
  const auto next = Http::Download(FileUrlOf(file), folder / "7");
  // Plain requests get through meanwhile, so they don't need one of the places held by downloads.
  for (int i = 0; i < 5; ++i) EXPECT_EQ(Wait(Http::Get(FileUrlOf(file))).body, "a scene");
  EXPECT_TRUE(next->Waiting());
  // One cancelled download frees the place that the seventh needs.
  slow[3]->Cancel();
  EXPECT_TRUE(Wait(next).Succeeded());
}

TEST_F(HttpTest, FormsAndBodiesArePosted) {
  server.SetPage("/addMessage", "thanks");
  const std::string address = server.Address("/addMessage");
  EXPECT_EQ(Wait(Http::PostForm(address, {{"text", "1 & 2"}, {"from", "me"}})).body, "thanks");
  Wait(Http::Post(address, "{}", {.headers = {{"Content-Type", "application/json"}}}));
  // The "&" inside the value becomes %26, or it would begin a new field. The blank line before
  // each body shows that nothing stands between the headers and it.
  EXPECT_THAT(server.ReceivedRequests(),
              ElementsAre(EndsWith("\r\n\r\ntext=1%20%26%202&from=me"),
                          AllOf(HasSubstr("Content-Type: application/json\r\n"), EndsWith("\r\n\r\n{}"))));
}

TEST_F(HttpTest, LargeAndMissingAnswersAreAborted) {
  server.SetPage("/large", std::string(100'000, 'x'));
  EXPECT_EQ(Wait(Http::Get(server.Address("/large"), {.sizeLimit = 50'000})).outcome, Outcome::NetworkError);
  EXPECT_EQ(Wait(Http::Download(server.Address("/large"), file, {.sizeLimit = 50'000})).error,
            "the answer is too large");
  EXPECT_FALSE(Exists(file));

  server.NeverAnswer("/slow");
  // The total timeout keeps its default here, so it is the second of silence that ends the
  // request.
  EXPECT_EQ(Wait(Http::Get(server.Address("/slow"), {.stallTimeout = 1})).outcome, Outcome::NetworkError);
}
