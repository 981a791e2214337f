-- The tables that every new installation begins with. Later changes to them are migrations
-- (app/configs/migrations/migrations.xml); a table that is missing here is made when it is first used.
PRAGMA page_size = 1024;

CREATE TABLE users (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    passport_id TEXT,
    avatar_name TEXT,
    ename TEXT,
    type INTEGER,
    main_color INTEGER,
    body_color INTEGER,
    level INTEGER,
    gold INTEGER,
    experience INTEGER,
    state TEXT,
    record_pw BOOLEAN,
    used_at DATE,
    bg_sound BOOLEAN,
    effect_sound BOOLEAN,
    course_id INTEGER,
    created_at DATE,
    updated_at DATE,
    marked_for_deletion BOOLEAN
);

CREATE TABLE dlc (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    name TEXT,
    pack_download BOOLEAN,
    hash TEXT,
    version TEXT,
    is_new BOOLEAN,
    created_at DATE,
    updated_at DATE,
    marked_for_deletion BOOLEAN
);

CREATE TABLE appconfig (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    last_user INTEGER,
    created_at DATE,
    updated_at DATE,
    marked_for_deletion BOOLEAN
);

-- Nobody was signed in yet. The dates are 1 January 2015.
INSERT INTO appconfig VALUES (1, 0, 1420070400000, 1420070400000, 0);
