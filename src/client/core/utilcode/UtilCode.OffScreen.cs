using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;

// Hiding by moving away: the object stays active, keeps its state and can still be measured.
public static partial class UtilCode
{
    private const float HiddenPlace = 10000;

    /// <summary>Where hidden objects were.</summary>
    private static readonly ConditionalWeakTable<SceneObject, StrongBox<float>> m_SetActiveGOCaches = [];

    public static void SetActiveGO(SceneObject? go, bool bActive)
    {
        if (!go.Exists())
            return;

        go.Active = true;
        var isHidden = m_SetActiveGOCaches.TryGetValue(go, out var place);
        if (isHidden != bActive)
            return;

        var box = Box.Of(go);
        if (bActive)
        {
            m_SetActiveGOCaches.Remove(go);
            (box.Place, go.LocalScale) = (box.Place with { X = place!.Value }, Vector3.One);
        }
        else
        {
            m_SetActiveGOCaches.Add(go, new(box.Place.X));
            (box.Place, go.LocalScale) = (box.Place with { X = HiddenPlace }, UIManager.OFFSCREEN_SCALE);
        }
    }

    /// <summary>False for an object that <see cref="SetActiveGO"/> hid.</summary>
    public static bool IsActiveGO([NotNullWhen(true)] SceneObject? go) => go.Exists() && !m_SetActiveGOCaches.TryGetValue(go, out _);

    /// <summary>The mouse, or the first finger, is over the object.</summary>
    public static bool IsIn(SceneObject go) =>
        CanvasSystem.Running?.Pointers.Active is [var pointer, ..] && Box.Of(go).IsAt(pointer.Position);
}
