// The page of news that the game shows in its lobby: content/Server/notice.html, for anybody,
// in the language that the request asks for.
#pragma once

#include "server/net/Http.h"

namespace server
{
HttpResponse AnswerWithNoticePage(const HttpRequest& request);
}    // namespace server
