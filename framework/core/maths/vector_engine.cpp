/*
 * Ranks shared entries by their weighted squared distance to a target. Query sorts the whole list
 * and returns its front, after which GetData reads the others in that order. Scores are written
 * into the entries themselves, so engines that share an entry overwrite each other's score.
 * Entries added after a sort stand at the end until the next one.
 */
#include "framework/core/maths/vector_engine.h"

#include <algorithm>

namespace Tovin {

VectorEngine::VectorEngine(int dimension, std::vector<float> weights)
    : m_DiamensionWeight(std::move(weights)) {
    // The dimension counts only here; weights that were passed in are kept as they are.
    if (m_DiamensionWeight.empty()) m_DiamensionWeight.assign(static_cast<size_t>(dimension), 1);
}

void VectorEngine::AddSourceData(const std::vector<Entry>& data) {
    m_SourceDataList.insert(m_SourceDataList.end(), data.begin(), data.end());
}

void VectorEngine::SortData(const IVectorData& target) {
    // All scores are set before sorting starts. The entry passes the distance through AdjustValue,
    // so a subclass can change the order.
    for (const Entry& entry : m_SourceDataList) entry->SetVectorScore(SqrMagnitude(target, *entry));
    // Stable, so entries with equal scores keep the order they had before.
    std::stable_sort(m_SourceDataList.begin(), m_SourceDataList.end(),
                     [](const Entry& a, const Entry& b) { return a->vectorScore() < b->vectorScore(); });
}

VectorEngine::Entry VectorEngine::Query(const IVectorData& target) {
    SortData(target);
    return GetData(0);
}

VectorEngine::Entry VectorEngine::GetData(int index) const {
    // A negative index turns into a huge one here, so the single comparison below rejects it too.
    const auto i = static_cast<size_t>(index);
    return i < m_SourceDataList.size() ? m_SourceDataList[i] : nullptr;
}

// No root is taken, as the order is the same without it: (1, 2) and (4, 6) with weights of 1 give
// 9 + 16 = 25. The target sets the number of axes, and a source or weight list with fewer makes
// at() throw.
float VectorEngine::SqrMagnitude(const IVectorData& target, const IVectorData& source) const {
    float sum = 0;
    for (size_t i = 0; i < static_cast<size_t>(target.vectorDimension()); ++i) {
        const float difference = target.vectorRawData().at(i) - source.vectorRawData().at(i);
        sum += difference * difference * m_DiamensionWeight.at(i);
    }
    return sum;
}

float VectorEngine::SqrMagnitude2(const IVectorData& target, const IVectorData& source) const {
    float sum = 0;
    for (size_t i = 0; i < static_cast<size_t>(target.vectorDimension()); ++i) {
        const float to = target.vectorRawData().at(i), from = source.vectorRawData().at(i);
        const float ratio = to / from;
        // Written as a negation so that the NaN from 0 / 0 is skipped as well.
        if (!(ratio >= 0.8f)) continue;
        sum += ratio < 1 ? ratio * 100 : ratio < 1.2f ? (ratio - 1) * 1000 + 100 : (ratio - 1.5f) * -50 + 200;
        sum += (to - from) * (to - from) * m_DiamensionWeight.at(i);
    }
    return sum;
}

// A ratio of 0.9 scores about 90, 1.1 about 200 and 1.2 about 300, from where the score falls
// again.
float VectorEngine::CalculateSingleAxis(float target, float source) {
    const float ratio = target / source;
    if (ratio < 0.8f) return 0;
    if (ratio < 1) return ratio * 100;
    if (ratio < 1.2f) return (ratio - 1) * 1000 + 100;
    if (ratio < 2) return (ratio - 1.2f) * -1000 + 300;
    return 100;
}

} // namespace Tovin
