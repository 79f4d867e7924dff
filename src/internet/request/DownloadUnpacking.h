#pragma once

#include "internet/response/EncodingRule.h"

class CZnHttpData;

// Makes target of a received file by the rule, and takes archives apart when the request's
// receive mode says so. What was received is removed once that succeeded.
CHttpResult UnpackDownload(CZnHttpData& data, const EncodingRule& rule, const QString& download, const QString& target);
