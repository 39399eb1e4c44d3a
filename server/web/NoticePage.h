// The page of news that the game shows in its lobby: content/Server/notice.html, for anybody.
#pragma once

#include "server/net/Http.h"

namespace server
{
HttpResponse AnswerWithNoticePage(const HttpRequest& request);
}    // namespace server
