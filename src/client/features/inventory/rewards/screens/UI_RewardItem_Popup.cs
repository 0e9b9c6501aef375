using System.Collections;
using Engine;

/// <summary>Shows one reward that has arrived, and closes by itself.</summary>
public class UI_RewardItem_Popup : UIBase
{
    private Action? m_onClose;

    public UI_ItemSlotHolder m_RewardIcon;
    public Label m_RewardName;
    public float AUTO_CLOSE_TIME = 2;

    /// <summary>Shows one reward in this popup and several in a list; false if there is none.</summary>
    /// <param name="closeCallback">Runs once: when the popup of a single item goes, else at once.</param>
    public static bool DisplayReward(RewardToInvenResult result, long itemSerial, Action? closeCallback)
    {
        var items = new RewardResultData(result, CharacterManager.instance.SelectedCharacterIndex.Value).RewardItems;
        if (items.Count > 0 && UI_CharacterInfo.GetAutoOpenMode())
        {
            // First, as the list shows whether the bag is full.
            UI_CharacterInfo.NotifyReward(result);
            UI_MailRewardListPopup.ShowPopup(items, result);
        }
        else if (items.Find(static item => item.info.Type == E_REWARD_TYPE.BUFF_STATE) is { } buff)
        {
            ShowPopup(buff);
        }
        else if (items is [var only])
        {
            return ShowPopup(only, closeCallback);
        }
        else if (items.Count > 1)
        {
            UI_MailRewardListPopup.ShowPopup(items, result);
        }
        closeCallback?.Invoke();
        return items.Count > 0;
    }

    public static bool ShowPopup(RewardItem reward, Action? onClose = null)
    {
        UIManager.instance.Close<UI_RewardItem_Popup>();
        var popup = UIManager.instance.New<UI_RewardItem_Popup>();
        popup.m_onClose = onClose;
        popup.Open(reward);
        return true;
    }

    public void Open(ItemClient reward)
    {
        StopRoutines();
        StartRoutine(AutoClose());
        m_RewardIcon.UpdateView(reward);
        m_RewardIcon.SetOnClick(_ => Close());
        ItemLooks.SetText(m_RewardName, reward.item_name, ItemDataTable.GetGradeColor(reward));
    }

    public void OnTouched() => Close();

    public override void Close()
    {
        StopRoutines();
        RunCloseCallback();
        base.Close();
    }

    private void RunCloseCallback()
    {
        var callback = m_onClose;
        m_onClose = null;
        callback?.Invoke();
    }

    private IEnumerator AutoClose()
    {
        yield return Wait.Seconds(AUTO_CLOSE_TIME);
        Close();
    }
}
