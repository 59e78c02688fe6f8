/*
 * Keeps a texture's pixels in the form the card takes and uploads them on demand. Constructing
 * flips the rows and multiplies in the opacity, OnCard creates the card's texture and sends what
 * changed, and Read undoes the conversion. Textures with a canvas are drawn and read from that
 * instead.
 */
#include "engine/render/texture.h"

#include <stdexcept>

#include "engine/backend/pictures.h"
#include "engine/render/texture_backing.h"

namespace Engine {

Pixels ForCard(Pixels picture) {
    std::vector<uint8_t>& rgba = picture.rgba;
    const auto row = [&](int y) { return rgba.begin() + 4 * static_cast<ptrdiff_t>(picture.size.x) * y; };
    // Swaps rows from both ends inwards; the middle one of an odd height stays.
    for (int top = 0, bottom = picture.size.y - 1; top < bottom; ++top, --bottom)
        std::swap_ranges(row(top), row(top + 1), row(bottom));
    for (size_t i = 0; i + 3 < rgba.size(); i += 4) {
        const unsigned alpha = rgba[i + 3];
        if (alpha == 255) continue;
        // Adding 127 rounds to the nearest: 200 at an alpha of 128 becomes 100.
        for (size_t c = i; c < i + 3; ++c) rgba[c] = static_cast<uint8_t>((rgba[c] * alpha + 127) / 255);
    }
    return picture;
}

const GpuTexture& Texture::Backing::OnCard(Vector2Int size) {
    if (canvas.Exists()) return canvas.Picture();
    // One that no camera has drawn into yet is clear.
    if (pixels.empty()) pixels.resize(4 * static_cast<size_t>(size.x) * static_cast<size_t>(size.y));
    if (!gpu.Exists()) {
        gpu.Create(size, hasSmallerCopies);
        // A new atlas page holds little yet; one that was lost with its window is needed whole.
        if (std::exchange(wasOnCard, true) || changedMin.x >= changedMax.x) {
            // After a loss the earlier changes are long forgotten, so only the whole picture will
            // do.
            changedMin = {0, 0};
            changedMax = size;
        }
    }
    if (changedMin.x < changedMax.x) gpu.Update(changedMin, changedMax, pixels.data());
    // An empty range, so the next call uploads nothing unless more has changed.
    changedMin = changedMax = {0, 0};
    return gpu;
}

Texture::Texture(int width, int height)
    : m_Width(width), m_Height(height), m_Backing(std::make_unique<Backing>()) {}

Texture::Texture(int width, int height, std::span<const uint8_t> pixels) : Texture(width, height) {
    // The signs are checked first, as a negative size would turn huge when cast.
    if (width <= 0 || height <= 0 ||
        pixels.size() != 4 * static_cast<size_t>(width) * static_cast<size_t>(height)) {
        throw std::invalid_argument("a texture needs four bytes a pixel");
    }
    m_Backing->pixels = ForCard({{width, height}, {pixels.begin(), pixels.end()}}).rgba;
    m_Backing->hasSmallerCopies = true;
}

// Defined here because the unique_ptr needs the complete Backing to delete it.
Texture::~Texture() = default;

std::unique_ptr<Texture> Texture::FromImage(std::string_view bytes) {
    const Pixels pixels = Pictures::Decode(bytes);
    return std::make_unique<Texture>(pixels.size.x, pixels.size.y, pixels.rgba);
}

Pixels Texture::Read() const {
    Pixels read{{m_Width, m_Height}, {}};
    if (m_Backing->canvas.Exists()) {
        read.rgba.resize(4 * static_cast<size_t>(m_Width) * static_cast<size_t>(m_Height));
        Graphics::Begin(&m_Backing->canvas, {0, 0}, read.size);
        Graphics::Read({0, 0}, read.size, read.rgba.data());
    } else {
        const size_t row = 4 * static_cast<size_t>(m_Width);
        // Going from the last stored row to the first puts the top row first again.
        for (size_t end = m_Backing->pixels.size(); end >= row; end -= row) {
            const auto from = m_Backing->pixels.begin() + static_cast<ptrdiff_t>(end - row);
            read.rgba.insert(read.rgba.end(), from, from + static_cast<ptrdiff_t>(row));
        }
    }
    for (size_t i = 0; i + 3 < read.rgba.size(); i += 4) {
        const int alpha = read.rgba[i + 3];
        // Alpha 0 can't be divided by, and its colours are lost. Elsewhere rounding may cost a
        // little: the 100 stored for 200 at alpha 128 comes back as 199.
        if (alpha == 0 || alpha == 255) continue;
        for (size_t c = i; c < i + 3; ++c) {
            read.rgba[c] = static_cast<uint8_t>(std::min(255, (read.rgba[c] * 255 + alpha / 2) / alpha));
        }
    }
    return read;
}

} // namespace Engine
