#pragma once

#include <memory>

namespace Tovin {

// Not used by the game yet.
// Walks over the elements of one of the collections beside it, which must not change meanwhile.
template <class T> class Iterator {
public:
    virtual ~Iterator() = default;
    virtual bool HasNext() const = 0;
    // Advances; the default value of T once nothing is left.
    virtual T Next() = 0;
};

template <class T> class Iteratable {
public:
    virtual ~Iteratable() = default;
    virtual std::unique_ptr<Tovin::Iterator<T>> Iterator() const = 0;
};

} // namespace Tovin
