/*
 * Reads tracks from CSV sheets and hands them out as shared splines. The reader is registered
 * while the program's static objects are set up; after that, LoadFromFile and LoadFromFileAsync
 * ask the resource manager for a track by its file name. The setters of SplinePoint turn text
 * cells into vectors.
 */
#include "match/tracks/challenge_data_spline.h"

#include "foundation/sheets/read_rows.h"
#include "foundation/text/type_converter_utils.h"
#include "platform/assets/resource_manager.h"

namespace gridlane {

DESCRIBED(ChallengeDataSpline)

namespace {

// The sheet is parsed here, once; each call of the returned maker gives out the same spline and
// not a copy.
Assets::Maker ReadSpline(const std::filesystem::path& file, const std::string&) {
    auto spline = std::make_shared<ChallengeDataSpline>(ReadRows<SplinePoint>(Sheet::FromFile(file)));
    return [spline] { return spline; };
}

const bool s_loadable = Assets::Register<ChallengeDataSpline>({"tracks", {".csv"}, &ReadSpline});

}  // namespace

void SplinePoint::SetPosition(std::string_view cell) {
    m_pos = TypeConverterUtils::StringToVector3(cell);
}

void SplinePoint::SetNormal(std::string_view cell) {
    // An empty cell keeps the normal that the point already had.
    if (!cell.empty()) {
        m_normal = TypeConverterUtils::StringToVector3(cell);
    }
}

std::array<float, 11> SplinePoint::GetGPUData() const {
    return {m_pos.x,
            m_pos.y,
            m_pos.z,
            static_cast<float>(m_surfaceIndex),
            m_turnCircleRadius,
            m_turnAngle,
            m_slopeTheta,
            m_slopeSinTheta,
            m_slopeCosTheta,
            m_rampAngle,
            m_canBrake ? 1.f : 0.f};
}

TrackSpline SplineUtils::LoadFromFile(const std::string& filename) {
    return ResourceManager::LoadResource<ChallengeDataSpline>(filename, false);
}

void SplineUtils::LoadFromFileAsync(const std::string& filename, std::function<void(const TrackSpline&)> callback) {
    if (!filename.empty()) {
        ResourceManager::LoadResourceAsyncCallback<ChallengeDataSpline>(filename, std::move(callback));
    } else if (callback) {
        // Without a name the callback runs before this function returns, and gets null.
        callback(nullptr);
    }
}

}  // namespace gridlane
