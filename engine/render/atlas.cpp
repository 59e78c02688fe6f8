/*
 * Packs small pictures into shared pages of 2048 by 2048 pixels and gives a picture wider or
 * higher than 640 a page of its own. Add tries page after page for room, writes the picture with
 * its repeated edge and returns a Spot, which Area turns into texture coordinates. Each page
 * counts its pictures; once Remove brings the count to zero, a page of the full shared size starts
 * over and any other is deleted.
 */
#include "engine/render/atlas.h"

#include <cstring>

#include "engine/backend/pictures.h"
#include "engine/render/texture_backing.h"

namespace Engine {

namespace {

constexpr int kPageSize = 2048;
constexpr int kLargest = 640;
// Around each picture its outermost pixels are repeated, so that neighbours never shine in.
constexpr int kMargin = 4;

} // namespace

// A texture filled from the bottom up: the skyline is the height reached at each x.
class Atlas::Page : public Texture {
public:
    // With the picture that fills it.
    Page(Pixels picture, bool isForText) : Texture(picture.size.x, picture.size.y) {
        m_Backing->pixels = std::move(picture.rgba);
        m_Backing->hasSmallerCopies = true;
        m_Backing->isText = isForText;
        Empty();
    }

    void Empty() { m_Skyline = {{0, 0}}; }

    // Tries each step as the left edge and takes the lowest place, the leftmost among equals. The
    // page's height as best stands for nothing found. After a picture of 100 by 50 on an empty
    // page, one of 60 by 30 goes to x 100, y 0.
    bool Place(Vector2Int size, Vector2Int& place) {
        int best = m_Height;
        size_t bestStep = 0;
        for (size_t i = 0; i < m_Skyline.size(); ++i) {
            const int y = HeightUnder(i, size.x);
            if (y + size.y > m_Height || y >= best) continue;
            best = y;
            bestStep = i;
        }
        if (best == m_Height) return false;
        place = {m_Skyline[bestStep].x, best};
        Raise(place, size);
        return true;
    }

    void Write(const Pixels& picture, Vector2Int min, int margin) {
        const Vector2Int size = picture.size;
        for (int y = -margin; y < size.y + margin; ++y) {
            // Clamping the row makes the margin below and above repeat the picture's first and
            // last row.
            const uint8_t* from =
                picture.rgba.data() + 4 * static_cast<ptrdiff_t>(std::clamp(y, 0, size.y - 1)) * size.x;
            uint8_t* to =
                m_Backing->pixels.data() + 4 * (static_cast<ptrdiff_t>(min.y + y) * m_Width + min.x);
            std::memcpy(to, from, 4 * static_cast<size_t>(size.x));
            for (int x = 1; x <= margin; ++x) {
                std::memcpy(to - 4 * x, from, 4);
                std::memcpy(to + 4 * (size.x + x - 1), from + 4 * (size.x - 1), 4);
            }
        }
        Vector2Int& changedMin = m_Backing->changedMin;
        Vector2Int& changedMax = m_Backing->changedMax;
        // An area whose minimum isn't below its maximum is empty and gets replaced; otherwise the
        // two rectangles are joined.
        const bool isFirst = changedMin.x >= changedMax.x;
        changedMin = isFirst ? min - margin : glm::min(changedMin, min - margin);
        changedMax = isFirst ? min + size + margin : glm::max(changedMax, min + size + margin);
    }

    int pictures = 0;

private:
    struct Step {
        int x, y;
    };

    // How high a picture would lie that begins at this step.
    int HeightUnder(size_t step, int width) const {
        const int right = m_Skyline[step].x + width;
        if (right > m_Width) return m_Height;
        int y = 0;
        for (; step < m_Skyline.size() && m_Skyline[step].x < right; ++step)
            y = std::max(y, m_Skyline[step].y);
        return y;
    }

    void Raise(Vector2Int place, Vector2Int size) {
        const int right = place.x + size.x;
        std::vector<Step> raised;
        int last = 0;
        for (const Step& step : m_Skyline) {
            if (step.x < place.x) raised.push_back(step);
            // Ends as the old height at the right edge, to which the skyline returns there: a
            // picture of 100 by 50 turns {0, 0} into {0, 50}, {100, 0}.
            if (step.x <= right) last = step.y;
        }
        raised.push_back({place.x, place.y + size.y});
        if (right < m_Width) raised.push_back({right, last});
        for (const Step& step : m_Skyline)
            if (step.x > right) raised.push_back(step);
        m_Skyline = std::move(raised);
    }

    std::vector<Step> m_Skyline;
};

Atlas::Atlas(bool isForText) : m_IsForText(isForText) {}
Atlas::~Atlas() = default;

const Texture* Atlas::Spot::Picture() const { return page; }

Vec4 Atlas::Spot::Area(Vec2 partMin, Vec2 partSize) const {
    if (!page) return {0, 0, 1, 1};
    const Vec2 whole(page->Width(), page->Height());
    return {(Vec2(min) + partMin) / whole, partSize / whole};
}

Atlas::Spot Atlas::Add(Pixels picture) {
    Spot spot{nullptr, {0, 0}, picture.size};
    if (std::max(picture.size.x, picture.size.y) > kLargest) {
        spot.page = m_Pages.emplace_back(std::make_unique<Page>(std::move(picture), m_IsForText)).get();
        // Raises the whole skyline to the top, so that Add finds no room for small pictures on
        // this page.
        spot.page->Place(spot.size, spot.min);
    } else {
        const Vector2Int room = picture.size + 2 * kMargin;
        // Ends with a new page at the latest, as the room is at most 648 pixels each way.
        for (size_t i = 0; !spot.page; ++i) {
            if (i == m_Pages.size()) AddPage();
            if (m_Pages[i]->Place(room, spot.min)) spot.page = m_Pages[i].get();
        }
        spot.min += kMargin;
        spot.page->Write(picture, spot.min, kMargin);
    }
    ++spot.page->pictures;
    return spot;
}

void Atlas::Remove(Spot& spot) {
    // Clearing the spot makes a second call with it do nothing; a copy of the spot would count
    // down again.
    Page* page = std::exchange(spot.page, nullptr);
    if (!page || --page->pictures > 0) return;
    if (page->Width() == kPageSize && page->Height() == kPageSize) page->Empty();
    else std::erase_if(m_Pages, [page](const auto& owned) { return owned.get() == page; });
}

void Atlas::Clear() {
    // Spots given out earlier point to deleted pages from here on and must not be used again.
    m_Pages.clear();
    AddPage();
    m_Pages.front()->Back().OnCard(Vector2Int(kPageSize));
}

void Atlas::AddPage() {
    Pixels empty{Vector2Int(kPageSize), std::vector<uint8_t>(size_t{4} * kPageSize * kPageSize)};
    m_Pages.push_back(std::make_unique<Page>(std::move(empty), m_IsForText));
}

Atlas& Atlas::ForSprites() {
    // Never destroyed: sprites in other statics may still give their room back at exit.
    static auto* atlas = new Atlas(false);
    return *atlas;
}

} // namespace Engine
