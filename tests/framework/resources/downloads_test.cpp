/*
 * Runs the downloaders against a test server: one that saves a file only when it has arrived
 * whole, a queue of tasks, and one that keeps a partial file and goes on from there. A test tells
 * the server how to answer, starts a download and steps until a callback has left its text.
 * Success and failure both end up in the one string "result", so a test must take each outcome
 * with Result before it waits for the next.
 */
#include "engine/storage/files.h"
#include "framework/resources/net/http_downloader_mgr.h"
#include "framework/resources/net/res_downloader.h"
#include "tests/support/framework_test.h"
#include "tests/support/http_server.h"

using namespace Tovin;
using Engine::Files;

namespace {

class DownloadTest : public FrameworkTest {
protected:
    using Reply = HttpServer::Reply;

    std::string PathOf(const std::string& name) const { return dataFolder.Path() + "/" + name; }
    // A missing file reads as "no file", which keeps it apart from an empty one.
    std::string Saved(const std::string& name) const {
        return Files::ReadWhole(PathOf(name)).value_or("no file");
    }
    // What the present download comes to.
    std::string Result() {
        EXPECT_TRUE(StepUntil([this] { return !result.empty(); }));
        // Emptied while it is read, or the next call would return at once with the old outcome.
        return std::exchange(result, "");
    }

    HttpServer server;
    std::string result;
};

class WWWDownloaderTest : public DownloadTest {
protected:
    bool Start(const std::string& name, OnDownloadValidCheck check = {}, bool logError = false) {
        // Returns whether the task was taken, which is false while another is running. The prefix
        // "error:" or "saved:" tells which callback came.
        return WWWDownloader::S->AddDownloadTask(
            server.Url("/" + name), PathOf(name), 100, {},
            [this](const std::string& message) { result = "error:" + message; },
            [this](const std::string& file, int, int) { result = "saved:" + file; }, {}, check, logError);
    }
};

TEST_F(WWWDownloaderTest, SavesWhatArrivesWhole) {
    server.Serve("/new/list.txt", {.body = "1,2,3"});
    // An older file is in place already, so the download has to replace it.
    Files::WriteWhole(PathOf("new/list.txt"), "old");
    EXPECT_TRUE(Start("new/list.txt"));
    EXPECT_FALSE(Start("other"));
    EXPECT_TRUE(Logged("HttpDownloaderMgr is busy!"));
    EXPECT_EQ(Result(), "saved:" + PathOf("new/list.txt"));
    EXPECT_EQ(Saved("new/list.txt"), "1,2,3");
}

TEST_F(WWWDownloaderTest, SavesNothingElse) {
    server.Serve("/error", {.status = 500, .body = "server error page"});
    // Announces eight bytes and sends four before the connection ends, so what arrived is
    // incomplete and must not be saved.
    server.Serve("/cut", {.body = "12345678", .sends = 4, .then = Reply::CutsOff});
    server.Serve("/page", {.body = "<html>"});
    // "none" was never given to the server. Each name runs twice, first without and then with
    // error logging: the callback comes both times, but only the second carries a message.
    for (const char* name : {"error", "none", "cut"}) {
        Start(name);
        EXPECT_EQ(Result(), "error:") << "silent where nobody wants to know";
        EXPECT_EQ(Saved(name), "no file");
        Start(name, {}, true);
        EXPECT_TRUE(Result().starts_with("error:WWWDownload :" + server.Url("/") + name + ", WWW Errors:"));
    }
    // The check sees the raw bytes before they are saved. "<html>" doesn't begin with "ID", so the
    // transfer succeeds and the file is still refused.
    Start("page", [](std::string_view raw) { return raw.starts_with("ID"); });
    EXPECT_EQ(Result(), "error:Raw Data Invalid.");
    EXPECT_EQ(Saved("page"), "no file");

    // A plain file stands where a folder would be needed, so the data arrives but can't be
    // written.
    Files::WriteWhole(PathOf("file"), "");
    server.Serve("/file/below", {.body = "x"});
    Start("file/below");
    EXPECT_EQ(Result(), "error:## Write WWW Download Data in File Error:" + PathOf("file/below"));
}

TEST_F(WWWDownloaderTest, GivesUpOnlyWhatStandsStill) {
    server.Serve("/slow", {.body = "123456", .sends = 0});
    Start("slow");
    for (int i = 0; i < 3; ++i) {
        // Read before the byte is released, so that the wait below is sure to see the growth.
        const float progress = WWWDownloader::S->alreadyDownloadProgress();
        server.SendMore("/slow", 1);
        EXPECT_TRUE(StepUntil([&] { return WWWDownloader::S->alreadyDownloadProgress() > progress; }));
        // Each new byte starts the wait again: three times 9.5 s pass without giving up. The last
        // 9.5 s and the 2 s after the loop make 11.5 s without progress, and that is a timeout.
        StepSeconds(9.5);
        EXPECT_EQ(result, "");
    }
    StepSeconds(2);
    EXPECT_EQ(Result(), "error:TimeOut");

    // What the old one still sends doesn't disturb the next.
    server.SendMore("/slow", 100);
    server.Serve("/next", {.body = "next"});
    Start("next");
    EXPECT_EQ(Result(), "saved:" + PathOf("next"));
    EXPECT_EQ(Saved("next"), "next");
    EXPECT_EQ(Saved("slow"), "no file");
}

class QueueTest : public DownloadTest {
protected:
    // Writes its outcome into the test's "heard" as its name with + or -, so one string shows
    // results and their order.
    class Task final : public Object, public IDownloadTask {
    public:
        Task(QueueTest& test, std::string name) : m_Test(test), m_Name(std::move(name)) {}
        std::string localResPath() const override { return m_Test.PathOf(m_Name); }
        bool needDownload() const override { return isNeeded; }
        std::string url() const override { return hasUrl ? m_Test.server.Url("/" + m_Name) : ""; }
        int fileSize() const override { return 1; }
        bool logError() const override { return false; }
        void SetDownloadProgress(int, int) override {}
        void DeleteOldResFile() override {}
        void OnDownLoadResult(bool result) override { m_Test.heard += m_Name + (result ? "+" : "-"); }
        bool OnValidCheck(std::string_view) override { return true; }
        bool isNeeded = true, hasUrl = true;

    private:
        QueueTest& m_Test;
        std::string m_Name;
    };
    std::string heard;
};

TEST_F(QueueTest, RunsTheLatestFirstAndTellsEachOnce) {
    for (const char* path : {"/a", "/b", "/c", "/d", "/e"}) server.Serve(path, {.body = "x"});
    // "again" has the same name as "c", and so the same target path and address.
    Task a(*this, "a"), b(*this, "b"), c(*this, "c"), again(*this, "c"), d(*this, "d"), e(*this, "e");
    for (Task* task : {&a, &b, &c, &d}) ResDownloader::S->AddDownloadTask(task);
    ResDownloader::S->AddDownloadTask(&again);
    EXPECT_EQ(heard, "c-") << "a file is fetched once at a time";
    heard.clear();
    // Changed after queueing: the queue has to ask when a task's turn comes, not just when it is
    // added.
    c.isNeeded = false;
    d.hasUrl = false; // refused by the downloader
    ResDownloader::S->AddDownloadTask(&e);
    ResDownloader::S->RemoveDownloadTask(&e);
    // Four outcomes of two characters each. "a" was added first and goes first, then the latest
    // waiting one follows: d, c, b. "e" was removed and isn't told anything.
    EXPECT_TRUE(StepUntil([&] { return heard.size() == 8; }));
    EXPECT_EQ(heard, "a+d-c-b+");
    // Only "a" and "b" reached the server, as "c" wasn't needed and "d" had no address.
    EXPECT_EQ(server.Requests().size(), 2u);

    // All of it is forgotten: they may come again.
    ResDownloader::S->AddDownloadTask(&a);
    EXPECT_TRUE(StepUntil([&] { return heard == "a+d-c-b+a+"; }));
}

class HttpDownloaderTest : public DownloadTest {
protected:
    void Start(const std::string& name) { Start(name, name); }
    // File name and address are separate so that a partial file can be continued from a different
    // address.
    void Start(const std::string& name, const std::string& address) {
        HttpDownloaderMgr::S->AddDownloadTask(
            server.Url("/" + address), PathOf(name), {},
            [this](const std::string& message) { result = "error:" + message; },
            [this](const std::string&, int size, int total) {
                result = std::to_string(size) + "/" + std::to_string(total);
            });
    }
    // After six bytes.
    void BreakOff(const std::string& name, std::vector<std::string> headers) {
        // Announces ten bytes and cuts off after six, which leaves "012345" in the .temp file for
        // the next Start to build on.
        server.Serve(
            "/" + name,
            {.body = "0123456789", .headers = std::move(headers), .sends = 6, .then = Reply::CutsOff});
        Start(name);
        EXPECT_TRUE(Result().starts_with("error:"));
    }
};

TEST_F(HttpDownloaderTest, GoesOnWhereItWasCutOff) {
    // Either header is enough to recognise the same version of the file.
    for (const char* const version : {"ETag: \"one\"", "Last-Modified: Fri, 25 Dec 2026 12:00:00 GMT"}) {
        BreakOff("big", {version});
        EXPECT_EQ(Saved("big"), "no file");
        EXPECT_EQ(Saved("big.temp"), "012345");
        server.Serve("/big", {.body = "0123456789", .headers = {version}});
        Start("big");
        EXPECT_EQ(Result(), "10/10");
        EXPECT_EQ(Saved("big"), "0123456789");
        EXPECT_EQ(Files::FilesIn(dataFolder.Path()), std::vector<std::string>{"big"});
        // Six bytes, 0 to 5, are saved, yet the request begins at 5. The last saved byte comes
        // again and must count once, as 10/10 and the content show.
        EXPECT_NE(server.Requests().back().find("\nRange: bytes=5-"), std::string::npos);
        // The next round expects to find no finished file.
        Files::Delete(PathOf("big"));
    }
}

TEST_F(HttpDownloaderTest, NeverMixesTwoFiles) {
    const std::string other = "abcdefghijkl";
    server.Serve("/other", {.body = other, .headers = {"ETag: \"one\""}});
    // Each case leaves digits behind and then fetches twelve letters, so any mixture would show.
    // The tag changes, or it stays the same at another address, or it is a weak one, or there is
    // none; each time the download must begin from the start.
    const struct {
        std::vector<std::string> before, after;
        const char* address;
    } cases[] = {
        {{"ETag: \"one\""}, {"ETag: \"two\""}, "big"},
        {{"ETag: \"one\""}, {"ETag: \"one\""}, "other"},
        {{"ETag: W/\"one\""}, {"ETag: W/\"one\""}, "big"}, // says only that both mean the same
        {{}, {}, "big"},
    };
    for (const auto& [before, after, address] : cases) {
        BreakOff("big", before);
        server.Serve("/big", {.body = other, .headers = after});
        Start("big", address);
        EXPECT_EQ(Result(), "12/12");
        EXPECT_EQ(Saved("big"), other);
    }
}

TEST_F(HttpDownloaderTest, BeginsAgainWhereTheServerKnowsNoParts) {
    BreakOff("big", {"ETag: \"one\""});
    // Answers the request for a part with status 200 and the whole file. Its three bytes must
    // replace the saved six; appending would give "012345abc".
    server.Serve("/big", {.raw = "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: 3\r\n\r\nabc"});
    Start("big");
    EXPECT_EQ(Result(), "3/3");
    EXPECT_EQ(Saved("big"), "abc");
}

TEST_F(HttpDownloaderTest, BeginsAgainOnceTheFileHasBecomeShorter) {
    BreakOff("big", {"ETag: \"one\""});
    // Status 416 says that the requested part lies beyond the end. This attempt fails and its
    // "oops" must not get into the file, but the next one starts from nothing and gets all three
    // bytes.
    server.Serve("/big",
                 {.raw = "HTTP/1.1 416 Too far\r\nConnection: close\r\nContent-Length: 4\r\n\r\noops"});
    Start("big");
    EXPECT_TRUE(Result().starts_with("error:"));
    server.Serve("/big", {.body = "abc"});
    Start("big");
    EXPECT_EQ(Result(), "3/3");
    EXPECT_EQ(Saved("big"), "abc");
}

TEST_F(HttpDownloaderTest, GivesUpOnErrorsAndSilence) {
    Start("none");
    EXPECT_TRUE(Result().starts_with("error:"));
    EXPECT_EQ(Saved("none.temp"), "no file");
    server.Serve("/silent", {.body = "12", .sends = 1});
    Start("silent");
    // Waits until the one byte sent is on disk, so that the 12 s that follow are pure silence.
    EXPECT_TRUE(StepUntil([&] { return Saved("silent.temp") == "1"; }));
    StepSeconds(12);
    EXPECT_EQ(Result(), "error:Time-Out," + server.Url("/silent"));
}

} // namespace
