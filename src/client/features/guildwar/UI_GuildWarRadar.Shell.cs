/*
 * Defines the guild war radar and two kinds of map marker, whose only kept state is the recall
 * popup linked to a commander marker.
 */
using Engine;

namespace Brask.UI.BattleRadar;

[PlainTemplate(false)]
public partial class UI_GuildWarRadar : UI_BattleRadar
{
    public bool SetArea(Area? area) => false;
}

public partial class UI_BattleRadarConquestBaseMarker : UI_Marker
{
    public void SetAreaName(string areaName) { }

    public void SetEnemyMarker() { }

    public void SetAllyMarker() { }

    public void SetNormalMarker() { }
}

public partial class UI_GuildWarRadarCommanderMarker : UI_Marker
{
    /// <summary>
    /// Null until SetRecallPopup is called; only this class can set it.
    /// </summary>
    public UI_GuildWarRecallPopup? ConnectedRecallPopup { get; private set; }

    public void SetCommanderType(GuildWarCommanderType commanderType) { }

    /// <summary>
    /// A later call replaces the popup linked before.
    /// </summary>
    public void SetRecallPopup(UI_GuildWarRecallPopup recallPopup, GuildWarCommanderType commanderType) => ConnectedRecallPopup = recallPopup;

    public void PlayRecallEffect() { }

    public void StopRecallEffect() { }
}
