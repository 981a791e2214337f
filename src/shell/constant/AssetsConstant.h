#pragma once

#include <QString>

/// Names of files and assets that several parts of the shell agree on.
struct AssetsConstant {
    // Where the files of the present screen lie
    static inline const QString TEXTURES_URL_BASE_PATTERN = "textures/{scale}";
    static inline const QString FONTS_URL_BASE_PATTERN = "fonts/{scale}";
    static inline const QString SKELETON_ZIP_URL_BASE_PATTERN = "skeleton/{scale}";
    static inline const QString SOUND_URL_BASE_PATTERN = "sound";

    // Configuration files
    static inline const QString CFG_ENV = "configs/env-config.json";
    static inline const QString CFG_DB_MIGRATION = "configs/migrations/migrations.xml";
    static inline const QString CFG_COURSE = "configs/course.json";
    static inline const QString CFG_COURSE_UPDATE = "course.update.json";
    static inline const QString CFG_SUBAPPS = "configs/subapp.xml";
    static inline const QString CFG_STATIC_MD5 = "md5.txt";
    static inline const QString CFG_EXERCISE_TEMPALTES = "templates.txt";
    static inline const QString CFG_EXERCISE_STYLE = "module.txt";
    static inline const QString CFG_AB_TEST = "abTest.json";

    // Groups of the shared asset store
    static inline const QString GROUP_COMMON = "group_common";
    static inline const QString GROUP_LAUNCH = "group_launch";
    static inline const QString GROUP_EXERCISE_COVER = "group_exercise_cover";
    static inline const QString GROUP_HOMEWORK_COVER = "group_homework_cover";
    static inline const QString GROUP_NO_HOMEWORK = "group_no_homework";
    static inline const QString GROUP_MV_COVER = "group_mv_cover";
    static inline const QString GROUP_MV_ICON = "group_mv_icon";
    static inline const QString GROUP_MV = "group_mv";
    static inline const QString GROUP_DOWNLOAD_DLC = "group_download_dlc";
    static inline const QString GROUP_COURSE_COVER = "group_course_cover";
    static inline const QString GROUP_CATEGORY_COVER = "group_category_cover";
    static inline const QString GROUP_USER_COURSE_CVOER = "group_user_course_cvoer";
    static inline const QString GROUP_LIBRARY = "group_library";
    static inline const QString GROUP_LIBRARY_COVER = "group_library_cover";
    static inline const QString GROUP_SCHOOL_LOGO = "group_school_logo";
    static inline const QString GROUP_GUIDANCE = "group_guidance";

    // Sounds and their groups
    static inline const QString SND_GROUP_BG = "SND_GROUP_BG";
    static inline const QString SND_GROUP_EFFECT = "SND_GROUP_EFFECT";
    static inline const QString SND_HOME = "home_snd";
    static inline const QString SND_CLICK = "click_snd";
    static inline const QString SND_SLIDEPAGE = "slidePage_snd";
    static inline const QString SND_SHOWTIME = "showtime";
};
