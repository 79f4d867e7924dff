#pragma once

// How long a request waits for a connection, and then for the next byte, in milliseconds.
struct CRequestPatience
{
    int connect = 60000;
    int silence = 300000;

    // The patience while a person waits for the answer: signing in, closing, a student's agenda, an unread day,
    // printing.
    static constexpr CRequestPatience ForPeople() { return {10000, 20000}; }
    // The patience for the remaining tables of a synchronisation, once a request has found no connection.
    static constexpr CRequestPatience WithoutConnection() { return {5000, 5000}; }
};
