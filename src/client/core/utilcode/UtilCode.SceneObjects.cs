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

        using var scope = new ListPoolScope<string>(out var names);
        for (var node = sourceGameObject; node.Exists(); node = node.Parent)
            names.Add(node.Name);
        names.Reverse();
        return string.Join(separator, names);
    }

    /// <summary>Adds the points of a model at which projectiles and damage aim.</summary>
    public static void FindAllBodyLink(SceneObject model, List<SceneObject> result)
    {
        foreach (var child in model.Children)
        {
            if (child.Name.StartsWith("BodyLink", StringComparison.Ordinal))
                result.Add(child);
            FindAllBodyLink(child, result);
        }
    }

    public static bool CheckValidGameObject([NotNullWhen(true)] SceneObject? go) => go.Exists();

    public static bool IsIntroScene() => Scenes.ActiveIndex == 0;

    public static Vector3 Vector3AddLocalY(SceneObject? obj, float valueY) =>
        obj.Exists() ? obj.LocalPosition + new Vector3(0, valueY, 0) : Vector3.Zero;

    public static T GetOrAddComponent<T>(SceneObject aObj) where T : Component => Brask.Extension.GetOrAddComponent<T>(aObj);
}
