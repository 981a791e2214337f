#include "shell/core/model/navigation/Alert.h"

using rt::Value;

Value Alert::body() const {
    Value body = Value::object({{"title", title}, {"content", content}});
    if (logContent) body.set("logContent", *logContent);
    int number = 0;
    for (const Button& button : buttons) {
        const QString key = "btn" + QString::number(++number);
        body.set(key, button.label);
        if (button.onPressed) body.set(key + "Callback", Value::callback(button.onPressed));
    }
    return body;
}
