#pragma once

// How long a request waits for a connection, and then for the next byte, in milliseconds.
struct CRequestPatience
{
    int connect = 60000;
    int silence = 300000;

    // While a person waits for the answer: signing in, closing, a student's agenda, an unread
    // day, printing.
    static constexpr CRequestPatience ForPeople() { return {10000, 20000}; }
    // For what is left of a run once no connection could be made.
    static constexpr CRequestPatience WithoutConnection() { return {5000, 5000}; }
};
