#pragma once

#include "internet/response/EncodingRule.h"

class CZnHttpData;

// Unpacks the file `download` into `target` as the rule says. When the rule unpacks nothing, the request's receive mode
// may have the file extracted as an archive. A download that was unpacked is removed.
CHttpResult UnpackDownload(CZnHttpData& data, const EncodingRule& rule, const QString& download, const QString& target);
