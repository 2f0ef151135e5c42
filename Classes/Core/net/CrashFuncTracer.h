// Notes for crash reports that a risky function runs, and when it is over.
#pragma once

class CrashFuncTracer {
public:
    explicit CrashFuncTracer(const char* function);
    ~CrashFuncTracer();

private:
    const char* function_;
};
