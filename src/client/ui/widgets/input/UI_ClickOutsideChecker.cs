using Engine;

/// <summary>
/// Tells when a finger begins outside its object and outside all that was named besides. Popups without a curtain close by it.
/// The press still does what it is meant for, unless it is on the button that has opened them: that only closes them.
/// </summary>
[Addition]
public sealed class UI_ClickOutsideChecker : BComponent
{
    private readonly List<SceneObject> m_AdditionalCheckTransforms = [];

    /// <summary>Fingers on the screen that have been judged, or were there before it.</summary>
    private readonly HashSet<Pointer> judged = [];

    private Control? opener;

    public Signal OnTouchOutside = new();

    /// <summary>A press on this counts as one inside.</summary>
    public void AddAdditionalCheckTransform(SceneObject? item)
    {
        if (item.Exists() && !m_AdditionalCheckTransforms.Contains(item))
            m_AdditionalCheckTransforms.Add(item);
    }

    public void RemoveAdditionalCheckTransform(SceneObject? item) => m_AdditionalCheckTransforms.RemoveAll(other => other == item);

    /// <summary>In place of all that was named before.</summary>
    public void ResetAdditionalCheckTransform(SceneObject? item)
    {
        m_AdditionalCheckTransforms.Clear();
        AddAdditionalCheckTransform(item);
    }

    public void CheckPickedTransform(SceneObject? picked)
    {
        if (picked.IsIn(Owner) || m_AdditionalCheckTransforms.Exists(picked.IsIn))
            return;

        using var scope = Intent.User.Resume();
        var isOnOpener = opener.Exists() && picked.IsIn(opener.Owner);
        OnTouchOutside.Raise();
        if (isOnOpener && !IsLive)
        {
            CanvasSystem.Running!.Pointers.DropPresses();
            LatePresses.TakeAsOne();
        }
    }

    protected override void WhenEnabled()
    {
        FindPressed(isJudging: false);
        opener = CanvasSystem.Running!.Pointers.Clicked is var clicked && clicked.Exists() ? clicked.GetAbove<Control>() : null;
        if (opener.Exists())
            LatePresses.TakeAsOne();
    }

    protected override void WhenDisabled() => judged.Clear();

    protected override void EachFrame() => FindPressed(isJudging: true);

    private void FindPressed(bool isJudging)
    {
        judged.RemoveWhere(static pointer => !pointer.IsDown);
        var pointers = CanvasSystem.Running!.Pointers.Active;
        for (var i = 0; i < pointers.Count; i++)
        {
            if (pointers[i].IsDown && judged.Add(pointers[i]) && isJudging)
                CheckPickedTransform(pointers[i].PressedHit);
        }
    }
}
