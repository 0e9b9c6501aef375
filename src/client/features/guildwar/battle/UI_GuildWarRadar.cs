using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>
/// The radar of a guild's battle, turned so that the own side is always at the same edge, with the bases and the guild's commanders. It
/// takes the place of the buttons at the top right, so it has the way out.
/// </summary>
[PlainTemplate(false)]
public sealed class UI_GuildWarRadar : UI_BattleRadar
{
    private const float QuarterTurn = 90;

    public ConquestBaseMarkerController m_ConquestBaseMarkerController;
    public GuildWarCommanderMarkerController m_GuildWarCommanderMarkerController;

    /// <param name="area">The one that the player has entered; null when he has left them all.</param>
    /// <returns>Whether there is something to show.</returns>
    public bool SetArea(Area? area)
    {
        if (!area.Exists() || !ShowArea(area.AreaData.ID))
            return false;
        SetGuildWarAreaMarkers();
        SetMinimapRotationAngle(GuildWarManager.instance.IsFirstGuild ? QuarterTurn : -QuarterTurn);
        return true;
    }

    public void SetGuildWarAreaMarkers()
    {
        if (!PacketFlow.TryGetScreen<UI_GuildWarGauge_BaseConquest>(out var gauge))
            return;
        foreach (var place in gauge.BaseGuages)
            SetBaseMarker(place.Data, place.ConquestSide);
    }

    public void SetBaseMarker(UI_GuildWarGauge_BaseConquest.AreaData? areaData, GuildWarProcess.ConquestSide conquestSide)
    {
        m_ConquestBaseMarkerController.SetBaseMarker(areaData, conquestSide);
        m_ConquestBaseMarkerController.m_IsDirty = true;
    }

    public void PlayRecallMarkerEffect(UI_GuildWarRecallPopup popup, GuildWarCommanderType commanderType) =>
        m_GuildWarCommanderMarkerController.PlayRecallMarkerEffect(popup, commanderType);

    public void StopRecallMarkerEffect(UI_GuildWarRecallPopup popup) => m_GuildWarCommanderMarkerController.StopRecallMarkerEffect(popup);

    public void OnClickExitButton()
    {
        if (!UI_Exit_Popup.IsShow())
            UI_Exit_Popup.Show();
    }

    protected override void UpdateMarkerInfos()
    {
        base.UpdateMarkerInfos();
        m_GuildWarCommanderMarkerController.UpdateMarkers();
    }

    protected override void UpdateRadarPosition()
    {
        base.UpdateRadarPosition();
        m_ConquestBaseMarkerController.UpdateMarkers();
        m_GuildWarCommanderMarkerController.UpdateMarkers();
    }
}

/// <summary>A base on the radar, in the colour of who holds it.</summary>
public sealed class UI_BattleRadarConquestBaseMarker : UI_Marker
{
    public Label m_AreaNameText;

    /// <summary>Appears while somebody holds the base.</summary>
    public SceneObject m_ConquestEffect;
    public Image[] m_ColorEffectImages = [];
    public Color m_AllyColor = Color.FromRgb(0x00FF00);
    public Color m_EnemyColor = Color.FromRgb(0xFF0000);

    public void SetAreaName(string areaName) => m_AreaNameText.Text = areaName;

    public void SetNormalMarker() => m_ConquestEffect.Active = false;

    public void SetAllyMarker() => SetHeld(m_AllyColor);

    public void SetEnemyMarker() => SetHeld(m_EnemyColor);

    public void SetColor(Color color)
    {
        foreach (var image in m_ColorEffectImages)
            image.Color = color;
    }

    private void SetHeld(Color color)
    {
        SetColor(color);
        m_ConquestEffect.Active = true;
    }
}

/// <summary>A commander on the radar. While he calls the guild to him, it flashes.</summary>
public sealed class UI_GuildWarRadarCommanderMarker : UI_Marker
{
    public Image[] m_CommanderImage = [];
    public Image[] m_ColorEffectImages = [];

    /// <summary>By <see cref="GuildWarCommanderType"/>, from the master on.</summary>
    public Color[] m_CommanderColors = [];
    public SceneObject m_EffectObject;

    public UI_GuildWarRecallPopup? ConnectedRecallPopup { get; private set; }

    public void SetCommanderType(GuildWarCommanderType commanderType)
    {
        foreach (var image in m_CommanderImage)
            image.Sprite = GuildManager.GetGuildWarMasterSprite(commanderType);
        if (commanderType == GuildWarCommanderType.NONE)
            return;
        foreach (var image in m_ColorEffectImages)
            image.Color = m_CommanderColors[(int)commanderType - 1];
    }

    public void SetRecallPopup(UI_GuildWarRecallPopup recallPopup, GuildWarCommanderType commanderType)
    {
        ConnectedRecallPopup = recallPopup;
        SetCommanderType(commanderType);
    }

    /// <summary>From its beginning, also when it is on.</summary>
    public void PlayRecallEffect()
    {
        m_EffectObject.Active = false;
        m_EffectObject.Active = true;
    }

    public void StopRecallEffect() => m_EffectObject.Active = false;
}
