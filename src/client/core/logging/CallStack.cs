/*
 * Walks the current thread's stack and turns each frame that is left into one line of text, with
 * file and line number where they are known.
 */
using System.Diagnostics;

/// <summary>The calls that led here as readable names, innermost first.</summary>
public static class CallStack
{
    /// <summary>Begins with whoever called into the given classes.</summary>
    public static List<string> OutsideOf(params Type[] classes)
    {
        var frames = new StackTrace(1, fNeedFileInfo: true).GetFrames();
        // Takes the last match, so frames of other classes between the given ones go too; with no
        // match the index is -1 and Skip(0) keeps them all.
        var inside = Array.FindLastIndex(frames, frame => classes.Contains(frame.GetMethod()?.DeclaringType));
        return [.. frames.Skip(inside + 1).Select(NameOf)];
    }

    private static string NameOf(StackFrame frame)
    {
        if (frame.GetMethod() is not { } method)
            return "?";
        var parameters = string.Join(", ", method.GetParameters().Select(parameter => parameter.ParameterType.Name));
        var place = frame.GetFileName() is { } file ? $" ({Path.GetFileName(file)}:{frame.GetFileLineNumber()})" : "";
        return $"{method.DeclaringType?.FullName}.{method.Name}({parameters}){place}";
    }
}
