// Fetches a document or a picture while the game goes on. Only http and https, and nothing large or slow:
//     Download feed(address, 100'000);
//     while (feed.running()) co_await nextStep();
//     if (feed.complete) read(feed.data);
#pragma once
#include <curl/curl.h>
#include <string>

class Download {
public:
    Download(const std::string& address, size_t most, const char* form = nullptr);
    ~Download();
    Download(const Download&) = delete;

    static inline long patience = 10; // seconds

    bool running(); // lets it go on
    bool complete = false;
    std::string data;

private:
    static size_t receive(const char* bytes, size_t size, size_t count, void* self);

    size_t most;
    bool over = false;
    CURLM* connection;
    CURL* request;
};
