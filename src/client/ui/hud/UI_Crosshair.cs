/*
 * Moves the crosshair vertically: OnAwake stores the starting place, and SetPosY keeps its X but
 * replaces Y outright, so repeated calls do not add up. OnAwake must run first, or X would be
 * zero.
 */
using System.Numerics;
using Engine;

/// <summary>Where a boarded siege weapon aims.</summary>
[PlainTemplate(false)]
public sealed class UI_Crosshair : UIBase
{
    public Box m_RectTrans;

    private Vector2 m_OriginPos;

    public override void OnAwake() => m_OriginPos = m_RectTrans.Place;

    public void SetPosY(float posY) => m_RectTrans.Place = m_OriginPos with { Y = posY };
}
