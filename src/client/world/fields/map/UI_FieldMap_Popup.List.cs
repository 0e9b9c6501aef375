/*
 * Fills the popup's list of users, monsters, and NPCs with portals, and handles clicks on its
 * rows. UpdateObjects refreshes the model, then the markers, then the list; the scroll view calls
 * FillRow for each row, and EntryAt finds the entry for the open tab. A click finds its entry
 * again through the IndexAtData stored in the row. m_SelectedObjectInfo keeps the selected and the
 * traced entry with their tabs, and both the rows and the selection marker on the map depend on
 * it.
 */
using System.Numerics;
using Engine;

// The list of who and what is on the map, in three tabs.
public sealed partial class UI_FieldMap_Popup
{
    private const string LevelAndName = "<color=#707070>Lv.{0}</color> {1}";

    private readonly SelectedObjectInfo m_SelectedObjectInfo = new();
    private readonly Dictionary<Vector3, string> m_AreaNameAtPosition = [];
    private UI_FieldObjectListItem[] m_FieldObjectItems = [];

    public UI_Tab m_TabObjectTypes;
    public UI_ScrollViewTemplate m_ListView;

    /// <summary>
    /// The values are the positions of the tabs: ObjectTab casts SelectedIndex straight to this
    /// enum, so both orders must agree.
    /// </summary>
    public enum TabObjectTypes
    {
        User = 0,
        Monster = 1,
        Etc = 2,
    }

    private TabObjectTypes ObjectTab => (TabObjectTypes)m_TabObjectTypes.SelectedIndex;

    public void TabObjectTypes_OnSelectedIndexChanged(int index)
    {
        m_MapObjectOptionController.HideUserOptionPanel();
        UpdateObjects(forceUpdate: false);
    }

    private static string GetAreaNameAtPosition(Vector3 position) =>
        AreaManager.instance.GetNearestAreaIgnore_RespawnsAndConquest(position) is var area && area.Exists() ? area.AreaData.AreaName : "";

    /// <summary>For things that stay where they are.</summary>
    private string GetAreaNameAtPosition_FromPool(Vector3 position)
    {
        // An empty name is not stored, so the search is repeated at the next call and can still
        // succeed later.
        if (!m_AreaNameAtPosition.TryGetValue(position, out var name) && (name = GetAreaNameAtPosition(position)).Length > 0)
            m_AreaNameAtPosition[position] = name;
        return name;
    }

    private void InitObjectList()
    {
        // The remembered tab is set first, because EntryAt reads the open tab whenever a row is
        // filled.
        m_TabObjectTypes.SelectedIndex = (int)m_SelectedObjectInfo.SelectedTabIndex;
        m_ListView.SetUpdateRectDelegate(FillRow);
        m_ListView.Initialize();
        m_FieldObjectItems = m_ListView.GetItems<UI_FieldObjectListItem>()!;
        foreach (var row in m_FieldObjectItems)
        {
            row.OnButtonSelectedClick.Add(OnRowSelected);
            row.OnButtonTraceClick.Add(OnRowTraced);
        }
        // Begins empty; UpdateList sets the real count once the model has been updated.
        m_ListView.Resize(0);
    }

    /// <summary>Brings the model up to date, then the markers and the list that show it.</summary>
    private void UpdateObjects(bool forceUpdate)
    {
        var options = m_MapObjectOptionController;
        m_Model.Etc.UpdateModel();
        m_Model.Monster.UpdateModel();
        m_Model.User.UpdateViewDataSource(options.ButtonRealm1.Checked, options.ButtonRealm2.Checked);
        m_MarkerController.UpdateMarker_Etc();
        m_MarkerController.UpdateMarker_EliteBossMonster();
        m_MarkerController.UpdateMarker_FieldBossMonster();
        m_MarkerController.UpdateMarker_UniqueMonster();
        m_MarkerController.UpdateMarker_NetworkPlayer(forceUpdate);
        options.UpdateView();
        UpdateList();
    }

    private void UpdateList()
    {
        // The count must agree with EntryAt for the same tab: 3 NPCs and 2 portals make 5 rows.
        m_ListView.Resize(ObjectTab switch
        {
            TabObjectTypes.User => m_Model.User.ListViewDataSource.Count,
            TabObjectTypes.Monster => m_Model.Monster.ListViewDataSource.Count,
            _ => m_Model.Etc.NPCMarkers.Count + m_Model.Etc.PortalMarkers.Count,
        });
        m_ListView.UpdateRect(true);
        m_MapObjectOptionController.FollowUser();
    }

    /// <summary>
    /// On the last tab the portals follow the NPCs. With 3 NPCs, index 4 finds no NPC and becomes
    /// portal 1. An index outside the lists gives null, also when the subtraction turns negative.
    /// </summary>
    private MapObjectMarker? EntryAt(int index) => ObjectTab switch
    {
        TabObjectTypes.User => m_Model.User.ListViewDataSource.ElementAtOrDefault(index),
        TabObjectTypes.Monster => m_Model.Monster.ListViewDataSource.ElementAtOrDefault(index),
        _ => m_Model.Etc.NPCMarkers.ElementAtOrDefault(index)
            ?? m_Model.Etc.PortalMarkers.ElementAtOrDefault(index - m_Model.Etc.NPCMarkers.Count),
    };

    private void FillRow(int indexUI, int indexData)
    {
        // indexUI finds the row on the screen, indexData the entry that it is to show; without
        // either there is nothing to fill.
        if (EntryAt(indexData) is not { } entry || m_ListView.GetSlotByIndexUI<UI_FieldObjectListItem>(indexUI) is var row && !row.Exists())
            return;

        // Lets a later click find the entry that this row shows now.
        row.IndexAtData = indexData;
        if (entry is MapObjectMarker_Player user)
            FillUserRow(row, user);
        else if (ObjectTab == TabObjectTypes.Monster)
            FillMonsterRow(row, entry);
        else
            row.UpdateView(
                entry.Icon ?? m_Icons.GetIcon(entry.Type, false), entry.Name, GetAreaNameAtPosition_FromPool(entry.Position), false, "");
        row.SetActiveSelected(m_SelectedObjectInfo.Equals_SelectedObject(ObjectTab, entry));
        row.SetActiveTrace(m_SelectedObjectInfo.Equals_TraceObject(ObjectTab, entry));
    }

    private void FillUserRow(UI_FieldObjectListItem row, MapObjectMarker_Player user)
    {
        var actor = user.LivingObject;
        var isEnemy = user.Type is MarkerTypes.NetworkPlayerEnemyRevenge or MarkerTypes.NetworkPlayerEnemyNoRevenge;
        // An enemy appears with level "??", a friend with the real level, and others by name
        // alone.
        var name = isEnemy ? string.Format(LevelAndName, "??", user.Name)
            : user.IsFriend ? string.Format(LevelAndName, actor.LivingData.Level, user.Name) : user.Name;
        // Only characters have a number to look the server up by; other actors get an empty text.
        var server = DomainManager.instance.IsPlayDomainGroupMatching && actor is CharacterObject character
            ? DomainManager.instance.GetServerNameByCharacterNumber(character.CharacterData.CharacterNumber)
            : "";
        var icon = m_Icons.GetIcon(user.Type, LivingObject.IsNullOrDie(actor));
        // The area is searched afresh each time, as users move and the pool is keyed by exact
        // position.
        row.UpdateView(icon, name, GetAreaNameAtPosition(user.Position), isEnemy && IsHard(actor), server);
    }

    /// <summary>
    /// The switch binds tighter than the comparison, so its result is what is compared with Hard.
    /// Without a player the answer is false before either character's data is read.
    /// </summary>
    private bool IsHard(LivingObject enemy) => m_MapObject_Player.Exists() && CommonConfigData.ReviseTypes.Hard == enemy switch
    {
        CharacterObject character => CommonConfigData.GetReviseType(m_MapObject_Player.CharacterData, character.CharacterData),
        BotObject bot => CommonConfigData.GetReviseType(m_MapObject_Player.CharacterData, bot.BotData),
        _ => default,
    };

    private void FillMonsterRow(UI_FieldObjectListItem row, MapObjectMarker entry)
    {
        // Entries on the monster tab must carry MapObjectData; the index of the monster's record
        // comes from it.
        var record = MonsterDataTable.instance.GetItemFromPool(entry.MapObjectData!.ObjectID);
        if (record.IsNull || !m_MapObject_Player.Exists())
            return;

        var icon = entry.Icon ?? m_Icons.GetIcon(entry.Type, false);
        var color = CommonConfigData.GetReviseColorInWindow(CommonConfigData.GetReviseType(m_MapObject_Player.CharacterData, record));

        // A monster that walks would fill the cache with every step.
        var areaName = entry.MapObjectInstance.Exists()
            ? GetAreaNameAtPosition(entry.Position)
            : GetAreaNameAtPosition_FromPool(entry.Position);
        if (FieldManager.instance.IsHostileFieldBoss(record))
            row.UpdateFieldBossView(icon, record.Name, areaName, false, color);
        else
            row.UpdateView(icon, record.Name, areaName, false, color);
    }

    private void OnRowSelected(UI_FieldObjectListItem sender)
    {
        // Null if the list has become shorter since the row was filled; the selection is then
        // emptied.
        var entry = EntryAt(sender.IndexAtData);
        (m_SelectedObjectInfo.SelectedTabIndex, m_SelectedObjectInfo.SelectedObject) = (ObjectTab, entry);
        // Fills the rows again, so that the highlight leaves the old row and appears on the new
        // one.
        m_ListView.UpdateRect(true);
        // The option panel opens only for a friend whose character object exists; any other
        // selection closes it.
        if (entry is MapObjectMarker_Player { IsFriend: true, CharacterObjectInstance: var character } && character.Exists())
            m_MapObjectOptionController.ShowUserOptionPanel(sender, character);
        else
            m_MapObjectOptionController.HideUserOptionPanel();
    }

    private void UpdateSelectedMarker()
    {
        // A selection that is no longer valid is dropped here, so its marker does not stay behind
        // on the map.
        if (m_SelectedObjectInfo.SelectedObject is { IsValid: true } selected)
            m_MarkerSelected.Box.Place = ToMap(selected.Position);
        else
            m_SelectedObjectInfo.SelectedObject = null;
        // On another tab the marker is only hidden; the selection is kept and shows again when its
        // tab is opened.
        m_MarkerSelected.ShowIf(m_SelectedObjectInfo.SelectedObject is not null && ObjectTab == m_SelectedObjectInfo.SelectedTabIndex);
    }

    /// <summary>The entry of the list that is selected, and the one that the player walks to.</summary>
    public sealed class SelectedObjectInfo
    {
        public TabObjectTypes TraceTabIndex { get; set; }
        public TabObjectTypes SelectedTabIndex { get; set; }
        public MapObjectMarker? TraceObject { get; set; }
        public MapObjectMarker? SelectedObject { get; set; }

        public void Clear() =>
            (TraceTabIndex, SelectedTabIndex, TraceObject, SelectedObject) = (TabObjectTypes.User, TabObjectTypes.User, null, null);

        /// <summary>
        /// The tab has to match as well as the marker. SelectedObject may be null here, so
        /// MarksSameAs has to cope with that.
        /// </summary>
        public bool Equals_SelectedObject(TabObjectTypes tab, MapObjectMarker marker) =>
            tab == SelectedTabIndex && marker.MarksSameAs(SelectedObject);

        public bool Equals_TraceObject(TabObjectTypes tab, MapObjectMarker marker) =>
            tab == TraceTabIndex && marker.MarksSameAs(TraceObject);
    }
}
