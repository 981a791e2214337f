#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/account/ClassesVo.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <functional>
#include <vector>

/// The classes of the pupil who is signed in.
class ClassesProxy : public rt::Proxy {
public:
    static inline const QString NAME = "com.vantu.dorvi.core.model.ClassesProxy";

    ClassesProxy() : Proxy(NAME) {}

    const std::vector<ClassesVo::Ptr>& classList() const { return _classes; }
    bool checkExistByCode(unsigned code) const;
    /// Null when there is none.
    ClassesVo::Ptr getClaVoById(unsigned id) const;
    /// The class at the pupil's school, or null.
    ClassesVo::Ptr publicClass() const;
    int numOfPublicCla() const;
    int numOfPrivateCla() const { return numOfAllCla() - numOfPublicCla(); }
    int numOfAllCla() const { return int(_classes.size()); }
    bool canJoinPublicClass() const { return !publicClass(); }
    bool canJoinPrivateClass() const { return numOfPrivateCla() < getMaxPrivateClaNum(); }
    int getMaxPrivateClaNum() const { return 5; }
    bool needShowLibrary() const;
    /// Whether a teacher may hear what the pupil records in that course.
    bool supportSubjectiveUpload(int courseId) const;

    /// Asks the server again. The waiting indicator stays for whoever continues.
    void getClasses();
    /// Calls once the next list has come, whoever asked for that one, while the pupil is the same.
    void getClasses(const rt::Lifetime& life, std::function<void()> continuation,
                    const OnFail& onFail = {});
    void getClasses_successHandler(const rt::Value& list);
    void getClasses_failHandler(const KidoraErrorEvent::Ptr& failure);
    void clearClassList() { _classes.clear(); }
    void setClassList(std::vector<ClassesVo::Ptr> classes) { _classes = std::move(classes); }

    void getClassInfo(unsigned classNum, const OnSuccess& onSuccess, const OnFail& onFail = {});
    void joinClass(unsigned id, const OnSuccess& onSuccess, const OnFail& onFail = {});
    void quitClass(unsigned id, const OnSuccess& onSuccess, const OnFail& onFail = {});

private:
    /// The passport id for which the server answers now.
    QString pupil() const;
    void fetch(const OnFail& onFail);

    struct Continuation {
        std::function<void()> call;
        rt::Lifetime::Token life;
        QString pupil;
    };
    std::vector<ClassesVo::Ptr> _classes;
    Continuation _continuation;
};
