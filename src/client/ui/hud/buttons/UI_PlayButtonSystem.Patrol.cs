/*
 * Shows whether a patrol path exists and whether the patrol runs, and lets one button control it.
 * The two handlers take the path count and the running state; OnClick_Patrol asks the quest, Field
 * and the stored paths anew at each press.
 */
using Engine;

namespace Brask.UI;

public sealed partial class UI_PlayButtonSystem
{
    public Image m_PatrolImage;
    public SceneObject m_PatrolActive;

    public void OnPatrolPathCountChanged(int count)
    {
        // Zero paths give the disabled sprite in plain white; with one or more, the image takes
        // the player's patrol colour.
        m_PatrolImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(count > 0 ? "BT_PatrolArea" : "BT_PatrolArea_Disable", false);
        m_PatrolImage.Color = count > 0 ? UserDataStorage.PatrolPathInformation.CurrentPatrolImageColor : Color.White;
    }

    public void OnPatrolStateChanged(bool active) => m_PatrolActive.Active = active;

    /// <summary>Nobody hunts in a town.</summary>
    public void CheckFiledPatrol() => m_PatrolImage.ShowIf(Scene.IsTypedScene(SceneData.SceneType.Field));

    /// <summary>Starts or stops the patrol. Without a path it opens the map, where one is drawn.</summary>
    public void OnClick_Patrol()
    {
        LatePresses.TakeAsOne();
        // Checked first, so during an infiltration quest the button shows a message and does not
        // even stop a patrol that is running.
        if (QuestManager.instance.CurInfiltrationQuest is not null)
        {
            UI_BMessageLine.Show(TextDataTable.instance.GetText(TextEnum.UI_Patrol_Msg_06));
        }
        else if (Field.IsPatrol())
        {
            // Stopping comes before the path count, so a patrol can be ended even if its paths are
            // gone.
            Field.ClearTracing(false);
        }
        else if (UserDataStorage.PatrolPathInformation.GetPatrolPathCount() > 0)
        {
            Field.StartTracingPatrol();
        }
        else
        {
            UI_FieldMap_Popup.Show(static map => map.SelectMapType(UI_FieldMap_Popup.TabMapTypes.Field));
        }
    }
}
