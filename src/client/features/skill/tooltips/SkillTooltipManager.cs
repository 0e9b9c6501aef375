using Engine;

/// <summary>Opens the tooltips of skills. A level or a cooldown below 1 is left out.</summary>
public sealed class SkillTooltipManager : Singleton<SkillTooltipManager>
{
    /// <summary>At a button of the play screen, for as long as it is held.</summary>
    public void Show(int level, int cooltime, string title, string desc, UI_PlayActionButtons.SkillTooltipPositionClassType type)
    {
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            Show(level, cooltime, title, desc, buttons.SkillTooltipPositionInfo.GetRectTransform(type), 0);
    }

    /// <param name="autoCloseTime">In seconds; 0 keeps it for as long as the pointer is held.</param>
    public void Show(int level, int cooltime, string title, string desc, Box? baseRect, float autoCloseTime) =>
        Open<UI_Skill_Tooltip>(baseRect, tooltip => tooltip.UpdateView(level, cooltime, title, desc, baseRect!, autoCloseTime));

    public void ShowInven(int level, int cooltime, string title, string desc, Box? baseRect) =>
        Open<UI_Skill_Tooltip_Inven>(baseRect, tooltip => tooltip.UpdateView(level, cooltime, title, desc, baseRect!));

    public void ShowAwaken(int level, int cooltime, string title, string desc, Box? baseRect) =>
        Open<UI_Skill_Tooltip_Awaken>(baseRect, tooltip => tooltip.UpdateView(level, cooltime, title, desc, baseRect!));

    /// <summary>Who holds a button asks for it.</summary>
    private static void Open<T>(Box? anchor, Action<T> fill) where T : UIBase
    {
        using var scope = Intent.User.Resume();
        UIManager.instance.GetOrNewAsync<T>((_, screen) =>
        {
            if (screen is T tooltip && anchor.Exists())
                fill(tooltip);
        });
    }
}
