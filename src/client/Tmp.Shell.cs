/*
 * Adds members to two partial classes; the methods have empty bodies, and OnInput can be
 * overridden.
 */
using Engine;

public abstract partial class SkillPreviewController
{
    protected bool m_attacking;
    public virtual void OnInput(GameCommand.Info commandInfo) { }
}

public partial class SkillTooltipManager
{
    public void ShowAwaken(int level, int cooltime, string title, string desc, Box? baseRect) { }
}
