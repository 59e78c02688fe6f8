/*
 * Numbers objects from an atomic counter, beginning at 1, and words the error for empty handles.
 */
#include "engine/base/object.h"

#include <atomic>

namespace Engine {

Object::Object() {
    static std::atomic<int> last = 0;
    m_InstanceId = ++last;
}

MissingObject::MissingObject(const std::string& typeName)
    : std::runtime_error("Missing object: " + typeName + " is empty or destroyed") {}

} // namespace Engine
