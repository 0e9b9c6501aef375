/*
 * Small helpers around scene objects: their path of names, a search through their children, and
 * shortcuts for checks, positions and components. Those that accept null answer a missing object
 * with an empty or zero value, or false, instead of failing.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

public static partial class UtilCode
{
    /// <summary>The names from the root down.</summary>
    public static string GetGameObjectFullPath(SceneObject? sourceGameObject, string separator)
    {
        if (!sourceGameObject.Exists())
            return "";

        // The stack is borrowed until the method ends, so the names are joined before that. Pushed
        // from the object upwards, they come off with the root first.
        using var pool = StackPool<string>.GetAutoReleasePool();
        var names = pool.Get();
        for (var node = sourceGameObject; node.Exists(); node = node.Parent)
            names.Push(node.Name);
        return StringUtil.StringJoin(names, separator);
    }

    /// <summary>Adds the points of a model at which projectiles and damage aim.</summary>
    public static void FindAllBodyLink(SceneObject model, List<SceneObject> result)
    {
        // Matches are added to what the list already holds, parents before their children; the
        // model itself is not tested.
        foreach (var child in model.Children)
        {
            if (child.Name.StartsWith("BodyLink", StringComparison.Ordinal))
                result.Add(child);
            FindAllBodyLink(child, result);
        }
    }

    public static bool CheckValidGameObject([NotNullWhen(true)] SceneObject? go) => go.Exists();

    public static bool IsIntroScene() => Scenes.ActiveName == ClientLoading.IntroScene;

    /// <summary>
    /// Only calculates the raised position; the object stays where it is.
    /// </summary>
    public static Vector3 Vector3AddLocalY(SceneObject? obj, float valueY) =>
        obj.Exists() ? obj.LocalPosition + new Vector3(0, valueY, 0) : Vector3.Zero;

    public static T GetOrAddComponent<T>(SceneObject aObj) where T : Component => Brask.Extension.GetOrAddComponent<T>(aObj);
}
