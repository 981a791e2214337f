#pragma once

#include "runtime/base/SecretBox.h"
#include "runtime/base/Xml.h"
#include "runtime/data/RecordMapper.h"
#include "shell/core/model/account/User.h"
#include "shell/core/model/courses/CourseVo.h"
#include "shell/core/model/database/Records.h"
#include "shell/core/model/packages/DLC.h"

#include <memory>

class DBConfigProxy;

/// The open database of the tablet.
struct DBTables {
    /// Makes the database on the first start and brings its tables up to date. Throws rt::Error
    /// when that fails; the file is then as the last complete step left it.
    DBTables(DBConfigProxy& config, const rt::XmlElement::Ptr& migrations);

    /// A record of any of the tables.
    bool save(rt::SharedObject& record);

    std::shared_ptr<rt::Database> database;
    rt::RecordMapper<User> users{database};
    rt::RecordMapper<KeychainVo> keychain{database};
    rt::RecordMapper<AppData> appData{database};
    rt::RecordMapper<CourseVo> courses{database};
    rt::RecordMapper<DLC> packages{database};
    rt::RecordMapper<LocalStoreVo> files{database};
    rt::SecretBox secrets;
};
