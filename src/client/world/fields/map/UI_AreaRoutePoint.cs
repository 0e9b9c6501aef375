using Engine;

/// <summary>The name of an area on the field map, in the colour of its danger.</summary>
public sealed class UI_AreaRoutePoint : UIBase
{
    private readonly Subscriptions subscriptions = new();

    public Label m_AreaName;

    public void InitAreaPoint(Area area)
    {
        subscriptions.Add(area.OnRealmChanaged, UpdateView);
        subscriptions.Add(area.OnStateChanged, UpdateView);
        UpdateView(area);
    }

    protected override void WhenDestroyed() => subscriptions.Clear();

    private void UpdateView(Area area)
    {
        var naming = AreaManager.instance.AreaNaming;
        m_AreaName.Text = naming.GetName(area);
        if (CharacterManager.instance.Player is var player && player.Exists())
            m_AreaName.Color = naming.GetColor(area, player);
    }
}
