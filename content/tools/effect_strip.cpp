// Shows how effects look, moment by moment, to whoever draws them: pictures of a board on which one plays.
//     effect_strip OUTPUT.png [OPTION VALUE]... EFFECT...
// An effect is a template's path, "Effect/ClearEffect/ExplosionBig". Several are shown below each other, or
// at once when joined: "Effect/FloorGlow/FloorGlow_ExplosionBig+Effect/ClearEffect/ExplosionBig".

#include <cstdio>
#include <cstring>
#include <string>
#include <vector>

#include "engine/assets/assets.h"
#include "engine/backend/pictures.h"
#include "engine/backend/window.h"
#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/frame_loop.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/files.h"

using namespace Engine;

namespace {

// The defaults in brackets repeat those in Options and have to be changed along with them.
constexpr const char* kHelp =
    "effect_strip OUTPUT.png [OPTION VALUE]... EFFECT...\n"
    "  --step S     seconds between two pictures (0.05)\n"
    "  --count N    pictures of each effect (16)\n"
    "  --cells N    how many cells of the board are seen across (9.2)\n"
    "  --size N     pixels of a picture (190)\n"
    "  --ground C   colour of the floor, #RRGGBB (the board's own)\n"
    "  --pieces N   0: none, 1 to 5: only that colour, else all (6)\n"
    "  --hits WxH   so many cells around the middle burst, ring by ring, as they do in an explosion\n"
    "  --wait S     seconds before the first of them (0.2)\n"
    "  --fly U      the effect flies to the right, so many units a second\n";

// What isn't given on the command line keeps the value from here. No hits, a speed of 0 and an
// empty ground mean that nothing bursts, nothing flies and the board's own floor is shown.
struct Options {
    float step = 0.05f, cells = 9.2f, fly = 0, wait = 0.2f;
    int count = 16, size = 190, pieces = 6;
    Vector2Int hits{0, 0};
    std::string ground;
};

constexpr float kCell = 0.9f;
constexpr int kColumns = 8; // pictures beside each other
// Piece colours count from 1, so colour 1 is the entry at 0, "Red".
const char* const kColors[] = {"Red", "Yellow", "Green", "Purple", "Blue"};

// The order decides what covers what: the background has -100, the cells -50 and the pieces 20.
Ref<SceneObject> ShowSprite(const std::string& path, Vec2 place, float scale, int order, Color color = {}) {
    const auto object = SceneObject::Create(path);
    object->SetPosition({place, 0});
    object->SetLocalScale(scale);
    const auto shown = object->Add<SpriteRenderer>();
    shown->SetSprite(Assets::Load<Sprite>(path));
    shown->SetSortingOrder(order);
    shown->SetColor(color);
    return object;
}

// Reads two hex digits each at 1, 3 and 5, behind the "#": "#FF8000" becomes about (1, 0.5, 0).
// Text that is too short or doesn't start with a hex digit there makes the standard library throw,
// which main reports.
Color ReadColor(const std::string& text) {
    const auto part = [&](size_t at) {
        return static_cast<float>(std::stoi(text.substr(at, 2), nullptr, 16)) / 255;
    };
    return {part(1), part(3), part(5), 1};
}

// A piece that is going to be hit.
struct Piece {
    // Hit relies on this being empty once the object is destroyed, so that a piece bursts only
    // once.
    Ref<SceneObject> object;
    int color;
    // In seconds of the hand-driven clock.
    float time;
};

std::vector<Piece> BuildBoard(const Options& options) {
    std::vector<Piece> hit;
    const float scale = kCell / 1.28f;
    // With a ground colour, neither background nor cells are drawn, and the camera's own
    // background shows instead.
    if (options.ground.empty()) ShowSprite("Board/Background", {0, 0}, 1, -100);
    for (int y = -4; y <= 4; ++y) {
        for (int x = -4; x <= 4; ++x) {
            const Vec2 place = Vec2(x, y) * kCell;
            if (options.ground.empty())
                ShowSprite((x + y) % 2 ? "Board/Cell_1" : "Board/Cell_2", place, scale, -50);
            // The remainder of a negative number is negative in C++, so 5 is added before the
            // second one: x = -1, y = 0 gives -2, then 3, and so colour 4. The result stays within
            // 1 to 5, as kColors needs.
            const int color = options.pieces > 5 ? 1 + ((x * 2 + y * 3) % 5 + 5) % 5 : options.pieces;
            if (color < 1) continue;
            const auto piece = ShowSprite("Board/Piece_" + std::to_string(color), place, scale, 20);
            // 5x3 takes x from -2 to 2 and y from -1 to 1. The middle bursts after the wait, and a
            // cell's distance adds 1/15 s for each step, so (2, 0) follows about 0.13 s later.
            if (std::abs(x) <= options.hits.x / 2 && std::abs(y) <= options.hits.y / 2 && options.hits.x > 0)
                hit.push_back({piece, color, options.wait + glm::length(Vec2(x, y)) / 15});
        }
    }
    return hit;
}

void Hit(std::vector<Piece>& pieces) {
    for (Piece& piece : pieces) {
        if (!piece.object || Clock::Time() < piece.time) continue;
        const std::string burst = std::string("Effect/ClearEffect/ElementItem_") + kColors[piece.color - 1];
        const auto shown = Instantiate(Assets::Load<SceneObject>(burst));
        // The place is read from the piece, so this has to happen before it is destroyed.
        shown->SetPosition(piece.object->Position());
        Destroy(piece.object);
    }
}

void Show(const std::string& effects, std::vector<Ref<SceneObject>>& shown) {
    for (size_t from = 0; from < effects.size();) {
        // Without a further "+", find returns npos and the minimum gives the end. "A+B" yields
        // "A", goes on at 2, yields "B", and stops as 4 is past the end.
        const size_t to = std::min(effects.find('+', from), effects.size());
        const std::string path = effects.substr(from, to - from);
        const auto prototype = Assets::Load<SceneObject>(path);
        if (!prototype) throw std::runtime_error("there is no effect " + path);
        shown.push_back(Instantiate(prototype));
        from = to + 1;
    }
}

// Films one row group of the sheet in a run of its own: the clock is set, the scene built and,
// after the last picture, shut down, so that the next effect starts afresh.
void Film(const std::string& effects, const Options& options, int firstRow, Pixels& sheet) {
    Clock::DriveByHand(Clock::kUnixEpochTicks);
    Application::BeginRun();
    const auto camera = SceneObject::Create("Camera");
    camera->SetPosition({0, 0, -10});
    const auto lens = camera->Add<Camera>();
    // The orthographic size is half the height. The window is 4/3 as high as wide, so half of that
    // is 2/3 of the width: 9.2 cells are 8.28 units across and give 5.52.
    lens->SetOrthographicSize(options.cells * kCell * 2 / 3); // the window is higher than wide
    if (!options.ground.empty()) lens->SetBackground(ReadColor(options.ground));
    std::vector<Piece> pieces = BuildBoard(options);
    std::vector<Ref<SceneObject>> shown;
    Show(effects, shown);
    // Half the distance flown, so that the effect passes the middle halfway through. At 4 units a
    // second, 16 pictures of 0.05 s make 3.2 units, from -1.6 to 1.6.
    const float half = options.fly * options.step * static_cast<float>(options.count) / 2;
    constexpr int kFrames = 3; // between two pictures
    for (int i = 0; i < options.count; ++i) {
        for (int frame = 0; frame < kFrames; ++frame) {
            // With the default step, a frame lasts about 1/60 s.
            Clock::Advance(options.step / kFrames);
            const float way = options.fly * static_cast<float>(Clock::Time()) - half;
            if (options.fly != 0)
                for (const auto& effect : shown)
                    if (effect) effect->SetPosition({way, 0, 0});
            FrameLoop::Step();
            // Follows the frame, so a burst that begins here has its first frame in the next step.
            Hit(pieces);
        }
        // Cuts the middle square out of the higher window. A third of the size is left over, half
        // of it below: at 190 the window is 253 high and the square starts at 31.
        const Pixels picture = Renderer::ReadScreen({0, options.size / 6}, {options.size, options.size});
        // Picture 9 of an effect whose first row is 2 lands in column 1 of row 3, at (190, 570)
        // for a size of 190.
        const Vector2Int corner = Vector2Int(i % kColumns, firstRow + i / kColumns) * options.size;
        // Two pixels less each way leave the sheet's white as a gap between the pictures.
        for (int y = 0; y < options.size - 2; ++y) {
            std::memcpy(&sheet.rgba[static_cast<size_t>(4 * ((corner.y + y) * sheet.size.x + corner.x))],
                        &picture.rgba[static_cast<size_t>(4 * y * options.size)],
                        static_cast<size_t>(4 * (options.size - 2)));
        }
    }
    FrameLoop::ShutDown();
}

} // namespace

int main(int count, char** arguments) {
    try {
        Options options;
        std::vector<std::string> effects;
        for (int i = 2; i < count; ++i) {
            const std::string word = arguments[i];
            if (!word.starts_with("--")) {
                effects.push_back(word);
                continue;
            }
            // An option at the very end gets an empty value, which std::stof and std::stoi refuse
            // by throwing.
            const std::string value = ++i < count ? arguments[i] : "";
            if (word == "--step") options.step = std::stof(value);
            else if (word == "--count") options.count = std::stoi(value);
            else if (word == "--cells") options.cells = std::stof(value);
            else if (word == "--size") options.size = std::stoi(value);
            else if (word == "--wait") options.wait = std::stof(value);
            else if (word == "--ground") options.ground = value;
            else if (word == "--pieces") options.pieces = std::stoi(value);
            else if (word == "--hits") std::sscanf(value.c_str(), "%dx%d", &options.hits.x, &options.hits.y);
            else if (word == "--fly") options.fly = std::stof(value);
            else throw std::runtime_error("unknown option " + word);
        }
        // Having an effect also proves that arguments[1], the output, exists.
        if (effects.empty()) {
            std::fputs(kHelp, stderr);
            return 2;
        }
        Window::OpenOffscreen({options.size, options.size * 4 / 3}); // as wide as the game allows
        // Rounds up: 16 pictures take two rows, 17 take three.
        const int rows = (options.count + kColumns - 1) / kColumns;
        // Fewer than eight pictures make a narrower sheet. Two effects of 16 at a size of 190 need
        // 8 by 4 pictures, or 1520 by 760 pixels.
        Pixels sheet{Vector2Int(std::min(options.count, kColumns), rows * static_cast<int>(effects.size())) *
                         options.size,
                     {}};
        // 255 in all four channels is opaque white.
        sheet.rgba.assign(size_t{4} * static_cast<size_t>(sheet.size.x) * static_cast<size_t>(sheet.size.y),
                          255);
        for (size_t i = 0; i < effects.size(); ++i)
            Film(effects[i], options, static_cast<int>(i) * rows, sheet);
        // Reached only after all effects have been filmed, so an unknown one writes no picture.
        Files::WriteWhole(arguments[1], Pictures::ToPng(sheet));
        Window::Close();
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "effect_strip: %s\n", error.what());
        return 1;
    }
}
