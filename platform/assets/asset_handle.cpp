#include "platform/assets/asset_handle.h"

namespace gridlane {

HeldAsset::HeldAsset(std::type_index type, std::string name)
    : m_type(type), m_name(std::move(name)), m_load(Assets::LoadAny(type, m_name)) {}

HeldAsset::~HeldAsset() {
    m_load = nullptr;
    Assets::ReleaseUnused(m_type, m_name);
}

}  // namespace gridlane
