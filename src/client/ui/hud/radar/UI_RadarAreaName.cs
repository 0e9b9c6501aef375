/*
 * Fills the lines for area and channel, mostly in answer to events. OnAreaChanged writes name,
 * colour and safety icon; the player's event calls it, and WhenStarted does so once for the area
 * he is already in. OnChannelView writes the channel title when the channel becomes known.
 * OnClickChannel asks for the list of channels.
 */
using Engine;

namespace Brask.UI;

/// <summary>The lines under the minimap: the area that the player stands in, how safe it is, and his channel.</summary>
public sealed class UI_RadarAreaName : UIBase
{
    private CharacterObject? player;

    public Label m_AreaNameText;
    /// <summary>
    /// Indexed by BattleIconTypes, so it needs one image for each of the four kinds.
    /// </summary>
    [KeyedBy(typeof(BattleIconTypes))] public Image[] m_BattleIcons = new Image[(int)BattleIconTypes.Max];
    [Optional] public Button? m_ChannelButton;
    [Optional] public Label? m_ChannelText;

    public enum BattleIconTypes
    {
        Battle = 0,
        Caution = 1,
        Limited = 2,
        Safety = 3,
        Max = 4,
    }

    /// <summary>
    /// The arms are read from the top, so a friendly sanctuary is Safety and any other sanctuary is
    /// Limited. A caution area counts as Caution only among friends: for an enemy it falls through
    /// to Battle, as does each state not named here.
    /// </summary>
    public static BattleIconTypes IconOf(AreaStateTypes state, RealmRelations relation) => (state, relation) switch
    {
        (AreaStateTypes.Safety, _) or (AreaStateTypes.Sanctuary, RealmRelations.Friend) => BattleIconTypes.Safety,
        (AreaStateTypes.Sanctuary, _) => BattleIconTypes.Limited,
        (AreaStateTypes.Caution, RealmRelations.Friend) => BattleIconTypes.Caution,
        _ => BattleIconTypes.Battle,
    };

    public void OnAreaChanged(CharacterObject character, Area? area)
    {
        var scenes = SceneManager.instance;
        // In this dungeon teams replace realms, so colour and icon are both worked out from the
        // team's realm.
        var realm = scenes.IsGenocideDungeonScene() ? IndunManager.instance.GetGenocideDungeonRealmAsTeam(character) : character.Realm;
        var color = AreaManager.instance.AreaNaming.GetColor(area, realm);
        // Outside any area the scene's name stands in, and with no scene the line is empty.
        m_AreaNameText.Text = area.Exists() ? area.AreaData.AreaName : scenes.CurrentScene?.SceneName ?? "";
        m_AreaNameText.Color = color;

        var icon = (int)IconOf(Area.GetAreaState(area), RealmDataTable.instance.GetRelation(Area.GetRealm(area), realm));
        // Sets all images, so that the icon of the former area goes out and just one is lit.
        for (var i = 0; i < m_BattleIcons.Length; i++)
            m_BattleIcons[i].Enabled = i == icon;
        m_BattleIcons[icon].Color = color;
    }

    public void OnChannelView()
    {
        // Without a label there is nothing to show on the button, so it is hidden too.
        m_ChannelButton.ShowIf(m_ChannelText.Exists());
        if (m_ChannelText.Exists())
            m_ChannelText.Text = UserDataStorage.ChannelInfo.Value.GetChannelTitleCurrentInfo();
    }

    public void OnClickChannel()
    {
        // Channels are offered in field scenes only. During an infiltration a click gives a
        // message and sends no request.
        if (!SceneManager.instance.IsFieldScene())
            return;

        if (SceneManager.instance.IsInfiltration)
            UI_BMessageLine.Show(TextDataTable.instance.GetText(TextEnum.CHANNEL_TEXT_31));
        else
            UIManager.instance.GetOrNew<UI_Channel>().RequestChannelInfo(0);
    }

    protected override void WhenStarted()
    {
        player = CharacterManager.instance.Player;
        if (player.Exists())
        {
            WhileAlive.Add(player.OnAreaChangedEvent, OnAreaChanged);
            // The event tells only of changes, so the area he stands in at the start has to be
            // written here.
            OnAreaChanged(player, AreaManager.instance.GetArea(player.AreaID));
        }

        // All that follows concerns the channel, so a layout without the button ends here and does
        // not listen for channels.
        if (!m_ChannelButton.Exists())
            return;

        WhileAlive.Add(UserDataStorage.ChannelInfo.Value.OnGetChannelByFieldJoin, OnChannelView);
        m_ChannelButton.OnClick.Add(OnClickChannel);

        // The join has told the channel before the play screen was loaded.
        if (SceneManager.instance.IsFieldScene())
            OnChannelView();
    }
}
