#include "schoolserver/courses/Book.h"

namespace school {

std::vector<Page> Book::pages() const {
    const rt::Value records = courseware["data"]["classes"].at(0)["pages"];
    std::vector<Page> pages;
    for (const rt::Value& record : records.items())
        pages.push_back({record});
    return pages;
}

std::vector<Page> Book::pagesOf(const QString& module) const {
    std::vector<Page> found = pages();
    std::erase_if(found, [&](const Page& page) { return page.module() != module; });
    return found;
}

bool Book::isStory() const {
    return !pagesOf("LB_QAP_HOME_v2").empty();
}

QString Book::stillPath(const QString& name) const {
    return QString("/ugcasset/books/%1/%2").arg(QString::number(id), name);
}

}  // namespace school
