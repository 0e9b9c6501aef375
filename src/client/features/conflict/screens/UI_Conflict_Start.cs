/*
 * Shows a conflict's title and icon, then closes itself through a chain of tween callbacks;
 * without data it closes at once.
 */
using Engine;

/// <summary>The banner at the start of a conflict.</summary>
[PlainTemplate(false)]
public sealed class UI_Conflict_Start : UIBase, IBanner
{
    private const float DELAY_TIME = 3;

    public TweenUI_Sequence m_Tweens;
    public Label m_ConflictTypeText;
    public Image m_ConflictTypeIcon;

    public void SetConflictData(ConflictData? conflictData)
    {
        if (conflictData is null)
        {
            Close();
            return;
        }

        m_ConflictTypeText.Text = conflictData.Title;
        m_ConflictTypeIcon.Sprite = UI_ConflictHelper.GetConflictIcon(conflictData.Type, ConflictIconType.Start);
        // Close runs only when the closing tween completes; called any earlier, it would cut the
        // animation short.
        m_Tweens.DOOpen().AppendPause(DELAY_TIME).WhenComplete(() => m_Tweens.DOClose().WhenComplete(Close));
    }
}
