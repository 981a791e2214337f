#pragma once

#include "schoolserver/server/Files.h"
#include "schoolserver/server/Http.h"
#include "schoolserver/server/School.h"

namespace school {

class WorkFilms;

/// Answers the calls of the student API and of the upload service, in their envelope.
class StudentApi {
public:
    StudentApi(School& school, Files& files, WorkFilms& films, QString contentUrl)
        : _school(school), _files(files), _films(films), _contentUrl(std::move(contentUrl)) {}

    /// Whether the path belongs to this API.
    static bool serves(const QString& path);
    Reply answer(const Request& request);

private:
    School& _school;
    Files& _files;
    WorkFilms& _films;
    QString _contentUrl;
};

}  // namespace school
