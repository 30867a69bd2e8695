#include "foundation/dependency_injector.h"

#include "engine/core/describe.h"

namespace gridlane {

namespace {

/// The injected fields of a class, remembered because most classes have none, and many objects of one class are
/// injected one after the other.
const std::vector<const FieldInfo*>& InjectedFields(const ClassInfo& type) {
    static std::unordered_map<const ClassInfo*, std::vector<const FieldInfo*>> cache;
    auto [at, isNew] = cache.try_emplace(&type);
    if (isNew) {
        for (const ClassInfo* info = &type; info; info = info->base) {
            for (const FieldInfo& field : info->fields) {
                if (field.injected) {
                    at->second.push_back(&field);
                }
            }
        }
    }
    return at->second;
}

}  // namespace

LightDependencyInjector::LightDependencyInjector(LightDependencyInjector* parent) : m_parentInjector(parent) {
    Bind<LightDependencyInjector>(this);
    Bind<IDependencyInjector>(this);
}

void LightDependencyInjector::Set(std::type_index type, Binding binding) {
    if (m_objects.insert_or_assign(type, std::move(binding)).second) {
        m_order.push_back(type);
    }
}

void LightDependencyInjector::Offer(std::vector<Ref<Object>> services) {
    m_offered = std::move(services);
    m_taken.clear();
}

void LightDependencyInjector::Fill(void* field, std::type_index type, Take take) const {
    for (const LightDependencyInjector* injector = this; injector; injector = injector->m_parentInjector.Get()) {
        if (auto at = injector->m_objects.find(type); at != injector->m_objects.end()) {
            at->second.assign(field, at->second.service.get());
            return;
        }
        if (!injector->m_offered.empty()) {
            injector->FillFromOffer(field, type, take);
            return;
        }
    }
    throw InjectorException("Could not get " + TypeName(type) + " from injector");
}

void LightDependencyInjector::FillFromOffer(void* field, std::type_index type, Take take) const {
    auto [taken, isNew] = m_taken.try_emplace(type);
    if (!isNew) {
        take(field, taken->second.Get());
        return;
    }
    for (const Ref<Object>& service : m_offered) {
        if (take(field, service.Get())) {
            taken->second = service;
            return;
        }
    }
}

void LightDependencyInjector::Inject(Object& object) {
    for (const FieldInfo* field : InjectedFields(object.Class())) {
        Fill(field->address(object, field->member), field->type, field->take);
    }
}

void LightDependencyInjector::PostBindings() {
    for (std::type_index type : std::vector(m_order)) {
        if (Object* object = m_objects.at(type).object.Get()) {
            Inject(*object);
        }
    }
}

}  // namespace gridlane
