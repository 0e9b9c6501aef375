/*
 * Fills one cell of a killer list and passes its clicks on to the screen. UI_Revenge calls Connect
 * once for each item, which subscribes the screen's click methods to the item's events, and
 * UpdateView whenever the cell is redrawn. UpdateView stores the user and character numbers that
 * later clicks send along. The two derived classes add an event for remembering or forgetting the
 * killer, and extend Connect, Disconnect and UpdateView by calling the base version first.
 */
using Engine;

/// <summary>A killer in one of the two lists.</summary>
public abstract class UI_RevengeListItem : ScrollViewSlot
{
    private long m_UserNumber;

    public Image portraitIcon;
    public Label levelAndName;
    public SceneObject stateEnable;
    public SceneObject stateDisable;
    public SceneObject stateDisconnect;
    public SceneObject selected;

    protected long m_CharacterNumber { get; private set; }

    /// <summary>
    /// Starts with an empty handler, so that raising it needs no null check, even with no screen
    /// connected.
    /// </summary>
    public event Action<long, long> OnShowInfoEvent = static (_, _) => { };
    public event Action<long> OnClickListItem = static _ => { };

    public void OnClickItem() => OnClickListItem(m_CharacterNumber);

    public void OnClickInfo() => OnShowInfoEvent(m_UserNumber, m_CharacterNumber);

    public virtual void Connect(UI_Revenge parent)
    {
        OnShowInfoEvent += parent.OnClick_ShowInfo;
        OnClickListItem += parent.OnClick_ListItem;
    }

    /// <summary>
    /// Has to mirror Connect: a handler added there but not removed here would keep the item
    /// calling the screen.
    /// </summary>
    public virtual void Disconnect(UI_Revenge parent)
    {
        OnShowInfoEvent -= parent.OnClick_ShowInfo;
        OnClickListItem -= parent.OnClick_ListItem;
    }

    public virtual void UpdateView(RevengeTargetInfo? killerInfo, long selectedCharacterNumber)
    {
        portraitIcon.Owner.Active = levelAndName.Owner.Active = killerInfo is not null;
        if (killerInfo is null)
            return;

        (m_UserNumber, m_CharacterNumber) = (killerInfo.UserNumber, killerInfo.CharacterNumber);
        levelAndName.Text = TextEnum.UI_RevengeListItem_100434.Text(killerInfo.characterLv, killerInfo.CharacterNickName);
        // Index 0 or an index without a table row skips the portrait, so no sprite is looked up.
        if (killerInfo.characterIndex != 0 && CharacterDataTable.instance.GetItemFromPool(killerInfo.characterIndex) is { } row)
            portraitIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(row.IconClassEmblem + "_InGame");
        selected.Active = m_CharacterNumber == selectedCharacterNumber;

        // Exactly one of the three marks is on: no scene gives stateDisconnect, a scene where
        // CanRevenge agrees gives stateEnable, and otherwise stateDisable is shown.
        var (isSomewhere, canRevenge) = (killerInfo.sceneIndex >= 1, UI_Revenge.CanRevenge(m_CharacterNumber, out _));
        (stateEnable.Active, stateDisable.Active, stateDisconnect.Active) = (isSomewhere && canRevenge, isSomewhere && !canRevenge, !isSomewhere);
    }
}

/// <summary>Somebody who killed the player lately.</summary>
public sealed class UI_RevengeListItem_Recent : UI_RevengeListItem
{
    public SceneObject memoryAdd;
    public SceneObject memoryCompleted;

    public event Action<long> OnAddMemoryEvent = static _ => { };

    public void OnClickAddMemory() => OnAddMemoryEvent(m_CharacterNumber);

    public override void Connect(UI_Revenge parent)
    {
        base.Connect(parent);
        OnAddMemoryEvent += parent.OnClick_AddMemory;
    }

    public override void Disconnect(UI_Revenge parent)
    {
        base.Disconnect(parent);
        OnAddMemoryEvent -= parent.OnClick_AddMemory;
    }

    public override void UpdateView(RevengeTargetInfo? killerInfo, long selectedCharacterNumber)
    {
        // Passes 0 so that a killer is not marked here when he is selected in the list of the
        // remembered.
        base.UpdateView(killerInfo, 0);
        memoryCompleted.Active = UserDataStorage.RevengeInfo.Value.IsInMemory(m_CharacterNumber);
        memoryAdd.Active = !memoryCompleted.Active;
    }
}

/// <summary>A killer whom the player remembers.</summary>
public sealed class UI_RevengeListItem_Memory : UI_RevengeListItem
{
    public SceneObject memoryDelete;
    public SceneObject targeting;

    public event Action<long> OnRemoveMemoryEvent = static _ => { };

    public void OnClickRemoveMemory() => OnRemoveMemoryEvent(m_CharacterNumber);

    public override void Connect(UI_Revenge parent)
    {
        base.Connect(parent);
        OnRemoveMemoryEvent += parent.OnClick_RemoveMemory;
    }

    public override void Disconnect(UI_Revenge parent)
    {
        base.Disconnect(parent);
        OnRemoveMemoryEvent -= parent.OnClick_RemoveMemory;
    }

    public override void UpdateView(RevengeTargetInfo? killerInfo, long selectedCharacterNumber)
    {
        base.UpdateView(killerInfo, selectedCharacterNumber);
        // Read after the base call, which sets m_CharacterNumber. For the pursued killer the
        // targeting mark takes the place of memoryDelete.
        targeting.Active = m_CharacterNumber == UserDataStorage.RevengeInfo.Value.RevengeTargetCharacterNumber;
        memoryDelete.Active = !targeting.Active;
    }
}
