using Engine;

namespace Brask.UI.BattleRadar;

// Who starts in the upper half of the map may turn it, so that his side is below.
public abstract partial class UI_BattleRadar
{
    private const string ViewKey = "colosseumViewAuto";
    private const int North = 0, OwnSideBelow = 1, HalfTurn = 180;

    private bool m_StartsAbove;

    [Optional] public SceneObject? m_ViewAutoGobj;
    [Optional] public SceneObject? m_ViewHoldGobj;

    /// <summary>The player's choice.</summary>
    public int viewControl
    {
        get => Preferences.Get(ViewKey, North);
        set => Preferences.Set(ViewKey, value);
    }

    public void onclickViewbutton()
    {
        LatePresses.TakeAsOne();
        viewControl = viewControl == North ? OwnSideBelow : North;
        UpdateMinimapAngle();
    }

    /// <summary>Call it when the player stands at his place.</summary>
    public void InitMinimapAngle()
    {
        if (CharacterManager.instance.Player is var player && player.Exists())
            m_StartsAbove = WorldToRadarPosition(player.Owner.Position).Y > 0;
        UpdateMinimapAngle();
    }

    private void UpdateMinimapAngle()
    {
        var isHeld = viewControl != North;
        m_ViewAutoGobj.ShowIf(!isHeld);
        m_ViewHoldGobj.ShowIf(isHeld);
        SetMinimapRotationAngle(isHeld && m_StartsAbove ? HalfTurn : 0);
    }
}
