#pragma once

#include <QObject>

#include <memory>
#include <vector>

// A test file holds one class named like the file, ends with ZN_TEST(Class) and
// the include of its moc output. The program runs the class named by its first
// argument, or all of them; further arguments go to Qt Test.
namespace TestMain {

struct Entry
{
    const char* name;
    std::unique_ptr<QObject> (*create)();
};

std::vector<Entry>& Entries();

template<class Test> bool Register(const char* name)
{
    Entries().push_back({name, [] { return std::unique_ptr<QObject>(new Test); }});
    return true;
}

} // namespace TestMain

#define ZN_TEST(Class)                                                                                                 \
    namespace {                                                                                                        \
    const bool registered##Class = TestMain::Register<Class>(#Class);                                                  \
    }
