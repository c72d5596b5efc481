/*
 * Runs one curl transfer piece by piece. The constructor sets it up, each call of running() moves
 * it on, and receive() gathers the bytes in `data`. Once running() gives false, `complete` tells
 * whether `data` is the whole.
 */
#include "download.h"

Download::Download(const std::string& address, size_t most, const char* form)
    : most(most), connection(curl_multi_init()), request(curl_easy_init()) {
    curl_easy_setopt(request, CURLOPT_URL, address.c_str());
    curl_easy_setopt(request, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(request, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(request, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(request, CURLOPT_MAXREDIRS, 3L);
    curl_easy_setopt(request, CURLOPT_TIMEOUT, patience);
    curl_easy_setopt(request, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(request, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(request, CURLOPT_QUICK_EXIT, 1L); // waits for no name server that doesn't answer
    curl_easy_setopt(request, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(request, CURLOPT_WRITEDATA, this);
    // curl keeps this pointer and copies nothing, so `form` must live until the transfer is over.
    if (form) curl_easy_setopt(request, CURLOPT_POSTFIELDS, form);
    curl_multi_add_handle(connection, request);
}

Download::~Download() {
    curl_multi_remove_handle(connection, request);
    curl_easy_cleanup(request);
    curl_multi_cleanup(connection);
}

size_t Download::receive(const char* bytes, size_t size, size_t count, void* self) {
    auto& download = *static_cast<Download*>(self);
    // With `most` at 100,000 and 99,000 bytes held, a piece of 1,500 is refused whole. Taking less
    // than was offered makes curl stop, and `complete` stays false.
    if (download.data.size() + size * count > download.most) return 0; // ends it as a fault
    download.data.append(bytes, size * count);
    return size * count;
}

bool Download::running() {
    int left = 0;
    curl_multi_perform(connection, &left);
    while (CURLMsg* news = curl_multi_info_read(connection, &left))
        if (news->msg == CURLMSG_DONE) complete = news->data.result == CURLE_OK, over = true;
    return !over;
}
