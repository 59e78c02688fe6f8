/*
 * Keeps a centre and size together with the four edges worked out from them. The constructor and
 * each setter call UpdateValue, so the edge getters and IsInRect only read stored values.
 */
#pragma once

namespace Tovin {

// Not used by the game yet.
// A rectangle given by its centre and size. Its edges belong to it.
class Rect2D {
public:
    Rect2D(float x, float y, float width, float height) : m_X(x), m_Y(y), m_Width(width), m_Height(height) {
        UpdateValue();
    }

    float x() const { return m_X; }
    float y() const { return m_Y; }
    float width() const { return m_Width; }
    float height() const { return m_Height; }
    void SetX(float x) { m_X = x, UpdateValue(); }
    void SetY(float y) { m_Y = y, UpdateValue(); }
    void SetWidth(float width) { m_Width = width, UpdateValue(); }
    void SetHeight(float height) { m_Height = height, UpdateValue(); }

    float xMin() const { return m_MinX; }
    float xMax() const { return m_MaxX; }
    float yMin() const { return m_MinY; }
    float yMax() const { return m_MaxY; }
    // With a negative width or height the lower edge lies above the upper one, and no point is
    // inside.
    bool IsInRect(float x, float y) const { return x >= m_MinX && x <= m_MaxX && y >= m_MinY && y <= m_MaxY; }

    // Has to follow each change of centre or size. An x of 10 and a width of 4 give edges at 8 and
    // 12.
    void UpdateValue() {
        m_MinX = m_X - m_Width / 2, m_MaxX = m_X + m_Width / 2;
        m_MinY = m_Y - m_Height / 2, m_MaxY = m_Y + m_Height / 2;
    }

private:
    float m_X, m_Y, m_Width, m_Height;
    float m_MinX, m_MinY, m_MaxX, m_MaxY;
};

} // namespace Tovin
