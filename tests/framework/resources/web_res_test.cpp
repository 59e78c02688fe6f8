/*
 * Loads pictures, texts and sounds by names with a prefix, such as NetImage: or LocalMusic:, and
 * checks what the resource manager holds afterwards. Load drives a loader until it calls back;
 * tests in which an answer has to stay open start the loader themselves. A reply with `.sends = 0`
 * is held back until SendMore lets it go, which settles the order in which answers arrive.
 */
#include "engine/audio/audio_clip.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/files.h"
#include "engine/ui/raw_image.h"
#include "framework/resources/async_texture.h"
#include "framework/resources/res_mgr.h"
#include "tests/support/framework_test.h"
#include "tests/support/http_server.h"
#include "tests/support/test_package.h"

using namespace Tovin;
using Engine::Texture;

namespace {

// Two pixels side by side.
const std::string kPicture(
    "\x89PNG\r\n\x1a\n\0\0\0\x0dIHDR\0\0\0\x02\0\0\0\x01\x08\x02\0\0\0\x7b\x40\xe8\xdd\0\0\0\x0fIDAT"
    "\x78\x9c\x63\xf8\xcf\xc0\xc0\xf0\x9f\x01\0\x07\xff\x01\xff\x01\x7f\x89\xa7\0\0\0\0IEND\xae\x42\x60\x82",
    72);

class WebResTest : public FrameworkTest {
protected:
    // The callback comes after failed loads too. The resource is then still there, in state
    // kWaiting and without an asset, and the tests for missing pages look at just that.
    Ref<IRes> Load(const std::string& name) {
        std::string heard;
        loader->Add2Load(name);
        loader->LoadAsync([&] { heard = "end"; });
        EXPECT_TRUE(StepUntil([&] { return heard == "end"; }));
        return ResMgr::S->GetRes(name);
    }
    HttpServer server;
    Ref<ResLoader> loader = ResLoader::Allocate("Test");
};

TEST_F(WebResTest, BringsPicturesTextsAndSounds) {
    server.Serve("/a.png", {.body = kPicture});
    server.Serve("/a.txt", {.body = "grüße"});
    const Ref<Texture> picture = Load("NetImage:" + server.Url("/a.png"))->asset().As<Texture>();
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->Width(), 2);
    const Ref<IRes> text = Load("NetText:" + server.Url("/a.txt"));
    // A text is no engine asset; it lies in rawAsset as a std::string.
    EXPECT_FALSE(text->asset());
    EXPECT_EQ(std::any_cast<std::string>(text->rawAsset()), "grüße");

    // The length is given because the bytes contain zeros, at which a plain C string would end.
    const std::string wav(
        "RIFF\x2c\0\0\0WAVEfmt "
        "\x10\0\0\0\x01\0\x01\0\x44\xac\0\0\x88\x58\x01\0\x02\0\x10\0data\x08\0\0\0\0\0\0\0\0\0\0\0",
        52);
    Engine::Files::WriteWhole(dataFolder.Path() + "/a.wav", wav);
    EXPECT_TRUE(Load("LocalMusic:" + dataFolder.Path() + "/a.wav")->asset().As<Engine::AudioClip>());

    // Both are still held here, yet the release takes their content away: a Ref does not keep a
    // texture alive.
    loader->ReleaseAllRes();
    EXPECT_FALSE(picture);
    EXPECT_FALSE(text->rawAsset().has_value());
}

TEST_F(WebResTest, FailsForWhatIsMissingOrSomethingElse) {
    server.Serve("/page", {.body = "<html>"});
    // Nothing is served under /none, while /page does arrive but is no picture. Both have to end
    // in the same way.
    for (const char* path : {"/none", "/page"}) {
        const Ref<IRes> res = Load("NetImage:" + server.Url(path));
        EXPECT_EQ(res->resState(), eResState::kWaiting);
        EXPECT_FALSE(res->asset());
        EXPECT_TRUE(Logged("Res:" + server.Url(path) + ", WWW Errors:"));
    }
    EXPECT_FALSE(loader->LoadSync("NetText:" + server.Url("/page"))) << "nothing is fetched at once";
}

TEST_F(WebResTest, HoldsUpNothingElseWhenAServerIsSilent) {
    const TestPackage package(std::map<std::string, std::string>{{"assets/resources/Own.txt", "own"}});
    server.Serve("/silent", {.body = kPicture, .sends = 0});
    int failures = 0;
    // The number in the query makes nine different names out of one served path.
    for (int i = 0; i < 9; ++i)
        loader->Add2Load("NetImage:" + server.Url("/silent?" + std::to_string(i)),
                         [&](bool isLoaded, const Ref<IRes>&) { failures += !isLoaded; });
    loader->LoadAsync();
    bool isLoaded = false;
    const Ref<ResLoader> own = ResLoader::Allocate("Own");
    own->Add2Load("Resources/Own", [&](bool succeeded, const Ref<IRes>&) { isLoaded = succeeded; });
    own->LoadAsync();
    EXPECT_TRUE(StepUntil([&] { return isLoaded; }));
    // The server never sends a byte, so only the passing of time can end these nine loads as
    // failures.
    StepSeconds(25);
    EXPECT_EQ(failures, 9);
}

TEST_F(WebResTest, KeepsNothingThatWasReleasedMeanwhile) {
    server.Serve("/a.png", {.body = kPicture, .sends = 0});
    const std::string name = "NetImage:" + server.Url("/a.png");
    loader->Add2Load(name);
    loader->LoadAsync();
    // Releasing earlier could drop the load before it was sent, and no answer would be under way
    // then.
    EXPECT_TRUE(StepUntil([&] { return server.Requests().size() == 1; }));
    loader->ReleaseAllRes();
    // 100 is more than the 72 bytes of kPicture, so the whole answer comes in after the release.
    server.SendMore("/a.png", 100);
    EXPECT_TRUE(StepUntil([&] { return ResMgr::S->totalResCount() == 0; }));
}

TEST_F(WebResTest, AsyncTextureShowsTheLastPictureAskedFor) {
    server.Serve("/slow.png", {.body = kPicture, .sends = 0});
    server.Serve("/fast.png", {.body = kPicture});
    const Ref<SceneObject> node = SceneObject::Create("photo");
    const Ref<Engine::RawImage> image = node->Add<Engine::RawImage>();
    const Ref<AsyncTexture> photo = node->Add<AsyncTexture>();
    // The image is off as long as there is no picture to show.
    EXPECT_FALSE(image->IsEnabled());
    photo->SetTexturePath("NetImage:" + server.Url("/slow.png"));
    photo->SetTexturePath("NetImage:" + server.Url("/fast.png"));
    EXPECT_TRUE(StepUntil([&] { return image->IsEnabled(); }));
    const Ref<Texture> shown = image->GetTexture();
    EXPECT_TRUE(shown);
    server.SendMore("/slow.png", 100);
    // Setting the current path again must not change the picture. Of the two resources only the
    // fast one may remain, though the slow one has been let go in the meantime.
    photo->SetTexturePath(photo->texturePath());
    EXPECT_TRUE(StepUntil([&] { return ResMgr::S->totalResCount() == 1; }));
    EXPECT_EQ(image->GetTexture(), shown);

    // An empty path hides the image and releases the picture, so `shown` turns false although it
    // is held here.
    photo->SetTexturePath("");
    EXPECT_FALSE(image->IsEnabled());
    EXPECT_FALSE(shown);
}

} // namespace
