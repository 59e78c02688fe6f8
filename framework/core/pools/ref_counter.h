/*
 * Counts references up from 0 and calls OnZeroRef whenever SubRef brings the count to exactly 0,
 * so it can come again after a new AddRef.
 */
#pragma once

namespace Tovin {

class IRefCounter {
public:
    virtual ~IRefCounter() = default;
    virtual int refCount() const = 0;
    virtual void AddRef() = 0;
    virtual void SubRef() = 0;
};

class RefCounter : public IRefCounter {
public:
    int refCount() const override { return m_RefCount; }
    void AddRef() override { ++m_RefCount; }
    void SubRef() override {
        if (--m_RefCount == 0) OnZeroRef();
    }

protected:
    virtual void OnZeroRef() {}

private:
    int m_RefCount = 0;
};

} // namespace Tovin
