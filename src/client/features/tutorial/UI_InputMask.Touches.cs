using Engine;
using TouchTypes = TutorialEventInputMaskData.TutorialEventInputMaskTouchTypes;

// Which presses pass, and to whom.
public sealed partial class UI_InputMask : IPressTarget, IClickTarget
{
    private static readonly List<Graphic> uiRaycastResultCache = [];

    private TouchTypes m_TouchType;

    /// <summary>The control that was pressed through the mask and is to be let go.</summary>
    private (SceneObject Control, Pointer Pointer)? m_Held;

    public void WhenPressed(Pointer pointer)
    {
        var control = FindUnmaskedControl(pointer);
        if (!control.Exists())
            return;

        if (m_TouchType == TouchTypes.RegionAtMouseDown)
        {
            Pointers.PassClick(control, pointer);
            End(cancel: false);
            return;
        }

        m_Held = (control, pointer);
        Pointers.PassPress(control, pointer);
        var triggers = control.Get<PointerTriggers>();
        if (!triggers.Exists() || !triggers.TakesPointer(PointerEvent.Press))
            return;

        // It acts while it is held, such as the attack, and has begun to. The release follows when the mask has gone.
        m_Held = null;
        foreach (var target in control.Components)
        {
            if (target is IPressTarget pressed)
                TutorialManager.instance.ReservePointerUp(pressed, pointer);
        }
        End(cancel: false);
    }

    public void WhenReleased(Pointer pointer) => LetGo();

    public void WhenClicked(Pointer pointer)
    {
        switch (m_TouchType)
        {
            case TouchTypes.Entire:
            case TouchTypes.RegionNoButton when IsOnHole(pointer) && (!m_AreaMaskCenter.IsLive || m_AreaMaskCenter.Box.IsAt(pointer.Position)):
                End(cancel: false);
                break;
            case TouchTypes.Region when FindUnmaskedControl(pointer) is var control && control.Exists():
                Pointers.PassClick(control, pointer);
                End(cancel: false);
                break;
        }
    }

    private void LetGo()
    {
        if (m_Held is { } held)
            Pointers.PassRelease(held.Control, held.Pointer);
        m_Held = null;
    }

    private bool IsOnHole(Pointer pointer) => pointer.PressedHit is var hit && hit.Exists() && hit.Name == m_AreaMaskCenter.Owner.Name;

    /// <summary>The uppermost control under the hole that takes clicks itself; missing if the press was beside the hole.</summary>
    private SceneObject? FindUnmaskedControl(Pointer pointer)
    {
        if (m_TouchType is not (TouchTypes.Region or TouchTypes.RegionAtMouseDown) || !IsOnHole(pointer))
            return null;

        uiRaycastResultCache.Clear();
        CanvasSystem.Running!.HitsAt(pointer.Position, uiRaycastResultCache);
        var hit = uiRaycastResultCache.Find(hit => !hit.Owner.IsIn(Owner) && Pointers.Takes<IClickTarget>(hit.Owner, PointerEvent.Click));
        uiRaycastResultCache.Clear();
        return hit.Exists() && Overlaps(hit.Box, m_AreaMaskCenter.Box) ? hit.Owner : null;
    }
}
