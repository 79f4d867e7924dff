#pragma once

#include <QByteArray>

#include <mutex>
#include <thread>
#include <vector>

// A server on loopback that does to each connection what the test wrote down for it, byte
// by byte. It reads whole requests and keeps them.
class ScriptedServer
{
public:
    struct Step
    {
        enum class Ending { Close, Reset, Silence };

        QByteArray reply;
        Ending ending = Ending::Close;
        // Answers when the headers are there, and reads the body only then.
        bool isEarly = false;
    };

    explicit ScriptedServer(const std::vector<Step>& steps);
    explicit ScriptedServer(const Step& step) : ScriptedServer(std::vector<Step>{step}) {}
    ~ScriptedServer();

    unsigned GetPort() const { return m_port; }
    // Returns the whole text of each request that was answered.
    std::vector<QByteArray> GetRequests();

private:
    void Run();
    void Serve(int connection, const Step& step);

    std::vector<Step> m_steps;
    int m_listener;
    unsigned m_port = 0;
    std::mutex m_mutex;
    std::vector<QByteArray> m_requests;
    std::vector<int> m_silent;
    std::thread m_thread;
};
