using System.Numerics;
using Engine;

/// <summary>Waits until a popup has closed, or is gone.</summary>
public abstract class WaitForCloseMoving(UIPopupMoving popup) : Wait
{
    public sealed override bool KeepWaiting => popup.Exists() && !popup.CloseTweenEnd;
}

public sealed class WaitForClosePopup(UIPopupAnimate popup) : WaitForCloseMoving(popup);

public sealed class WaitForClosePopupTween(UIPopupTween popup) : WaitForCloseMoving(popup);

public sealed class WaitForClosePopupTweenSeq(UIPopupTweenSeq popup) : WaitForCloseMoving(popup);

/// <summary>Waits until a screen was closed or hidden.</summary>
public sealed class WaitForCloseUI(UIBase ui) : Wait
{
    public override bool KeepWaiting => ui.Exists() && !ui.Closed && ui.uiFrame.Owner.Active;
}

/// <summary>Waits until an actor has left the circle around a point, or the screen that asks is gone.</summary>
public sealed class WaitForDistance(UIBase ui, LivingObject? livingObject, Vector3 pivot, float distance) : Wait
{
    public override bool KeepWaiting =>
        ui.Exists() && livingObject.Exists() && Vector3.DistanceSquared(livingObject.Owner.Position, pivot) < distance * distance;
}

/// <summary>Waits until a dialogue has been said.</summary>
public sealed class WaitForEventSayEnd(UI_EventSay eventSay) : Wait
{
    public override bool KeepWaiting => eventSay.Exists() && eventSay.Playing;
}
