using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

namespace Brask;

public static partial class Extension
{
    /// <summary>Returns whether that changed anything. Only its own flag counts, not those above it.</summary>
    public static bool SafeSetActive(this SceneObject item, bool active)
    {
        var changes = item.Active != active;
        item.Active = active;
        return changes;
    }

    /// <inheritdoc cref="SafeSetActive"/>
    public static bool SafeSetEnable(this Component component, bool enabled)
    {
        var changes = component.Enabled != enabled;
        component.Enabled = enabled;
        return changes;
    }

    /// <summary>False for an object that is not a root: it goes with its scene, and the crash reporter learns of it.</summary>
    public static bool SafeDontDestroyOnLoad([NotNullWhen(true)] this SceneObject? item)
    {
        if (!item.Exists())
            return false;
        if (!item.Parent.Exists())
            return item.SurvivesSceneLoads = true;

        CrashReporter.instance.Log(
            $"SafeDontDestroyOnLoad(GameObject) Failed:\n{item.Name} (GameObject)\n @ {UtilCode.GetGameObjectFullPath(item, " > ")}");
        return false;
    }

    public static bool SafeDontDestroyGameObjectOnLoad([NotNullWhen(true)] this Component? component) =>
        component.Exists() && component.Owner.SafeDontDestroyOnLoad();

    public static T GetOrAddComponent<T>(this SceneObject item) where T : Component =>
        item.Get<T>() is var component && component.Exists() ? component : item.Add<T>();

    public static void DestroyComponent<T>(this SceneObject item) where T : Component
    {
        if (item.Get<T>() is var component && component.Exists())
            component.Destroy();
    }

    public static T? GetComponentAtPath<T>(this SceneObject item, string? path) where T : Component =>
        item.FindObjectByPath(path) is var found && found.Exists() ? found.Get<T>() : null;

    /// <summary>The nearest one of a name on this object or below, those of one depth in their order.</summary>
    public static SceneObject? FindInChildren(this SceneObject item, string name)
    {
        using var scope = new ListPoolScope<SceneObject>(out var found);
        found.Add(item);
        for (var i = 0; i < found.Count; i++)
        {
            if (found[i].Name == name)
                return found[i];
            foreach (var child in found[i].Children)
                found.Add(child);
        }
        return null;
    }

    /// <summary>The first one of a name on this object or below, each child with all below it before the next.</summary>
    public static SceneObject? FindObject(this SceneObject item, string name) => Find(item, name, static (item, name) => item.Name == name);

    /// <summary>
    /// The first object, this one or below, whose path from the root ends with the given one: "Button/Label". Upper and
    /// lower case are the same.
    /// </summary>
    public static SceneObject? FindObjectByPath(this SceneObject item, string? path) =>
        string.IsNullOrEmpty(path) ? null : Find(item, path, static (item, path) => IsAtPath(item, path));

    public static Vector3 ExtractPosition(this Matrix4x4 matrix) => matrix.Translation;

    public static Vector3 ExtractScale(this Matrix4x4 matrix) =>
        new(matrix.GetRow(0).Length(), matrix.GetRow(1).Length(), matrix.GetRow(2).Length());

    public static Quaternion ExtractRotation(this Matrix4x4 matrix)
    {
        var forward = Vector3.Normalize(matrix.GetRow(2).AsVector3());
        var right = Vector3.Normalize(Vector3.Cross(matrix.GetRow(1).AsVector3(), forward));
        var up = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(Matrix4x4.Identity with
        {
            X = new(right, 0),
            Y = new(up, 0),
            Z = new(forward, 0),
        });
    }

    public static Vector3 AddOffset(this Vector3 vector, float x, float y, float z) => vector + new Vector3(x, y, z);

    public static Vector3 ToVector3(this Pos3D position) => UtilCode.Pos3DToVector3(position);

    public static Pos3D ToPos3D(this Vector3 vector) => UtilCode.Vector3ToPos3D(vector);

    private static SceneObject? Find(SceneObject item, string sought, Func<SceneObject, string, bool> matches)
    {
        if (matches(item, sought))
            return item;

        foreach (var child in item.Children)
        {
            var found = Find(child, sought, matches);
            if (found.Exists())
                return found;
        }
        return null;
    }

    private static bool IsAtPath(SceneObject item, ReadOnlySpan<char> path)
    {
        for (var node = item; node.Exists(); node = node.Parent)
        {
            if (!path.EndsWith(node.Name, StringComparison.OrdinalIgnoreCase))
                return false;

            path = path[..^node.Name.Length];
            if (path.IsEmpty)
                return true;
            if (path[^1] != '/')
                return false;

            path = path[..^1];
        }
        return false;
    }
}
