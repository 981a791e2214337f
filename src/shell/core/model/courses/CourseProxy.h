#pragma once

#include "runtime/display/Texture.h"
#include "runtime/facade/Facade.h"
#include "shell/core/model/courses/CourseCategoryVo.h"
#include "shell/core/model/courses/UserCourseVo.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <map>
#include <memory>
#include <set>
#include <vector>

class CourseCoverLoadQueue;

/// The pupil's course shelf on the server, the course that the pupil works in now, and the covers
/// on the shelf. Free places show recommended courses; a shelf without any shows the default course
/// of the catalogue.
class CourseProxy : public rt::Proxy {
public:
    static inline const QString NAME = "course_proxy";
    static constexpr int SLOT_NUM = 6;
    /// Marks an entry of the homework list whose course the catalogue lacks.
    static inline const QString KEY_IS_COMMING_SOON = "is_comming_soon";
    static inline const QString MSG_COMMING_SOON = "此教材还未准备好,先到pc上学习吧〜";
    static inline const QString MSG_COMMING_SOON_UNIT = "此单元还未准备好,先到pc上学习吧〜";

    using Call = std::function<void()>;
    using UserCourses = std::vector<UserCourseVo::Ptr>;

    CourseProxy() : Proxy(NAME) {}
    ~CourseProxy() override;
    void onRemove() override;

    /// Fetches the shelf. When that fails, the callback runs only with needShowMsg, once the pupil
    /// has closed the message.
    void getCourseList(const Call& callback, bool needShowMsg = false);
    /// Takes the server's list; none marks the shelf as not loaded.
    void processCourseList(const rt::Value& list);
    void cleanOldData();
    /// Whether the shelf came from the server, and no change since then is left without an answer.
    bool isUpdateComplete() const { return _isUpdateComplete && !_isChangeOpen; }

    // The pupil is told of what fails; CHANGE_USER_COURSE_COMPLETE tells that the shelf changed.
    /// Takes the first free place.
    void addCourse(int courseId);
    void addCourseWithPosition(int courseId, int position);
    /// Asks first.
    void removeCourse(int courseId);

    const UserCourses& userCourseList() const { return _shelf; }
    std::vector<int> userCourseIds() const;
    /// With the recommended courses, or the default course alone.
    UserCourses getUserCourseListForShow();
    /// Chooses recommendations from the server's list of courses with homework.
    void checkRecommendCourses(const rt::Value& homeworkCourses);

    /// By course id; null as long as a cover was only asked for.
    using Covers = std::map<int, rt::Texture::Ptr>;
    const Covers& coverTextures() const { return _covers; }
    /// Loads those that were not asked for yet. LOAD_USER_COURSE_COVER_COMPLETE tells the end.
    void toLoadCourseCover(bool needRecommendCovers = false);
    /// Frees those that are not shown any more.
    void cleanOldTexture();

    /// Without a text it speaks of a course.
    void showComminSoonMsg(const QString& msg = {}, const Call& callback = {});

    const CourseVo::Ptr& curtCourse() const { return _curtCourse; }
    /// 0 when there is none.
    int curtCourseId() const { return _curtCourse ? _curtCourse->courseId : 0; }
    void setCurtCourse(const CourseVo::Ptr& course) { _curtCourse = course; }
    /// False when the catalogue lacks the course; then there is none.
    bool setCurtCourseById(int courseId);

    /// The one record of that category.
    CourseCategoryVo::Ptr createCourseCategoryVo(int categoryId);

private:
    CourseVo::Ptr courseById(int courseId) const;
    UserCourseVo::Ptr pooled(int index);
    UserCourseVo::Ptr defaultCourse();
    int firstFreePosition() const;

    void addToFreePlace(int courseId);
    void reload();
    void shelfChanged();
    OnFail telling(const QString& messageType, const QString& text);
    void sendRemoval(int courseId);
    void showError(const QString& messageType, const QString& text, const Call& onConfirm = {});

    std::vector<int> coversToLoad(bool needRecommendCovers);
    void coversLoaded(const rt::Value& ids);

    UserCourses _shelf;
    UserCourses _recommended;
    UserCourseVo::Ptr _default;
    /// Entries are used again and again.
    std::map<int, UserCourseVo::Ptr> _pool;
    bool _isUpdateComplete = false;
    /// The server was asked for a change, which the shelf does not show yet.
    bool _isChangeOpen = false;
    CourseVo::Ptr _curtCourse;
    std::map<int, CourseCategoryVo::Ptr> _categories;

    Covers _covers;
    std::shared_ptr<CourseCoverLoadQueue> _coverQueue;
    /// Those that the queue loads now, or will.
    std::set<int> _loadingCovers;
};
