// The news page shown in the game's lobby: content/Server/notice.html, available to anybody, in the
// request's language.
#pragma once

#include "server/net/Http.h"

namespace server
{
HttpResponse AnswerWithNoticePage(const HttpRequest& request);
}    // namespace server
