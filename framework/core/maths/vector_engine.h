#pragma once

#include <memory>
#include <vector>

namespace Tovin {

// Not used by the game yet.
// A point of any dimension that VectorEngine can search for, with the score it got in the last search.
class IVectorData {
public:
    virtual ~IVectorData() = default;
    virtual int vectorDimension() const = 0;
    virtual const std::vector<float>& vectorRawData() const = 0;
    virtual float vectorScore() const = 0;
    virtual void SetVectorScore(float score) = 0;
};

class VectorData : public IVectorData {
public:
    explicit VectorData(int dimension = 2) : m_VectorDimension(dimension) {}

    int vectorDimension() const override { return m_VectorDimension; }
    const std::vector<float>& vectorRawData() const override { return Raw(); }
    void SetVectorRawData(std::vector<float> data) { m_VectorRawData = std::move(data); }
    float& operator[](int axis) { return Raw().at(static_cast<size_t>(axis)); }
    float operator[](int axis) const { return Raw().at(static_cast<size_t>(axis)); }

    float vectorScore() const override { return m_VectorScore; }
    void SetVectorScore(float score) override { m_VectorScore = AdjustValue(score); }

protected:
    // From the distance that a search found to the score that it goes by.
    virtual float AdjustValue(float value) const { return value; }

private:
    // Made on first use, as a subclass may report a dimension of its own.
    std::vector<float>& Raw() const {
        if (m_VectorRawData.empty()) m_VectorRawData.resize(static_cast<size_t>(vectorDimension()));
        return m_VectorRawData;
    }

    mutable std::vector<float> m_VectorRawData;
    float m_VectorScore = 0;
    int m_VectorDimension;
};

// Finds the entry nearest to a point, each axis counting by its weight.
class VectorEngine {
public:
    using Entry = std::shared_ptr<VectorData>;

    // Without weights all axes count alike.
    explicit VectorEngine(int dimension, std::vector<float> weights = {});
    void SetDiamensionWeight(std::vector<float> weights) { m_DiamensionWeight = std::move(weights); }

    void AddSourceData(Entry data) { m_SourceDataList.push_back(std::move(data)); }
    void AddSourceData(const std::vector<Entry>& data);

    // Scores all entries by their distance to the target and puts the nearest first.
    void SortData(const IVectorData& target);
    // The nearest entry; nothing when there are none.
    Entry Query(const IVectorData& target);
    // By place after the last sort; nothing outside the list.
    Entry GetData(int index) const;

    float SqrMagnitude(const IVectorData& target, const IVectorData& source) const;

    // Scores by ratio, highest where the target is a little above the source.
    float SqrMagnitude2(const IVectorData& target, const IVectorData& source) const;
    static float CalculateSingleAxis(float target, float source);

private:
    std::vector<Entry> m_SourceDataList;
    std::vector<float> m_DiamensionWeight;
};

} // namespace Tovin
