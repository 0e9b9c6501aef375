using Engine;

namespace Brask;

public static partial class Extension
{
    /// <summary>An active copy of a template's object, below a parent.</summary>
    public static T ShowCopy<T>(this T template, SceneObject? parent) where T : Component
    {
        var copy = template.Owner.Copy(parent);
        copy.Active = true;
        return copy.Get<T>()!;
    }
}
