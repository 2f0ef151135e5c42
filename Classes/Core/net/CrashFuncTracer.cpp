/*
 * Both ends overwrite one shared note, so a nested tracer's "out" replaces the outer "in".
 */
#include "Classes/Core/net/CrashFuncTracer.h"

#include "Classes/Core/net/ClientNetwork.h"

// Only the pointer is kept: the text must outlive the tracer.
CrashFuncTracer::CrashFuncTracer(const char* function) : function_(function) {
    ClientNetwork::crashFuncTrace = format("in %s", function);
}
CrashFuncTracer::~CrashFuncTracer() { ClientNetwork::crashFuncTrace = format("out %s", function_); }
