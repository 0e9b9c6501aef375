/*
 * Walks through a line of steps given as text, in their order and within one walk in the field, so
 * each step acts on the screen that the ones before it left. After each step a second passes and a
 * picture is kept; at the end the widget tree and the picture path are printed.
 */
using Engine;

namespace Tests;

/// <summary>"./test --look UI_Exit_Popup m_btnOk": opens screens and pages by their class, presses other names, and shows what is seen.</summary>
public static class QuickLook
{
    public const string Switch = "--look";

    public static void Look(string steps)
    {
        using var walk = Walk.InField();
        foreach (var step in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries).DefaultIfEmpty("Field"))
        {
            // Null unless the step is the exact full name of a class; such a step is then tried as
            // a key and last as a name to press.
            var type = typeof(UIBase).Assembly.GetType(step);
            if (type?.IsSubclassOf(typeof(UIBase)) == true)
                Call(UIManager.instance, nameof(UIManager.Open), type);
            else if (type?.IsSubclassOf(typeof(UIPageBase)) == true)
                Call(UIManager.instance.PageController, nameof(UIPageController.Open), type);
            else if (Enum.TryParse<Key>(step, out var key))
                walk.Press(key);
            else if (step != "Field")
                walk.Press(step);
            walk.StepSeconds(1);
            walk.Keep(step.Replace('/', '-'));
        }
        Console.WriteLine($"{Walk.Tree()}\nPictures: {Path.GetFullPath(Pictures.PathOf(walk.Name))}");
    }

    private static void Call(object target, string name, Type screen)
    {
        // The class is known only at run time, so the generic method is closed by reflection. Only
        // an overload with nothing but optional parameters fits, because Type.Missing stands in
        // for each argument.
        var method = target.GetType().GetMethods().First(method =>
            method.Name == name && method.IsGenericMethod && method.GetParameters().All(static parameter => parameter.IsOptional));
        method.MakeGenericMethod(screen).Invoke(target, [.. method.GetParameters().Select(static _ => Type.Missing)]);
    }
}
