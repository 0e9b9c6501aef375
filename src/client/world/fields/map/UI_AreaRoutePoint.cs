using Engine;

/// <summary>The name of an area on the field map, in the colour of its danger.</summary>
public sealed class UI_AreaRoutePoint : UIBase
{
    public Label m_AreaName;

    public void InitAreaPoint(Area area)
    {
        WhileAlive.Add(area.OnRealmChanaged, UpdateView);
        WhileAlive.Add(area.OnStateChanged, UpdateView);
        UpdateView(area);
    }

    private void UpdateView(Area area)
    {
        var naming = AreaManager.instance.AreaNaming;
        m_AreaName.Text = naming.GetName(area);
        if (CharacterManager.instance.Player is var player && player.Exists())
            m_AreaName.Color = naming.GetColor(area, player);
    }
}
