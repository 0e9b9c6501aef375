/*
 * Shows a text or a combo mark by reactivating its object. The whole is hidden by moving it to the
 * manager's invalid position, so its objects stay active meanwhile.
 */
using System.Numerics;
using Engine;

/// <summary>Names a state, or cheers a combo, above an actor.</summary>
[PlainTemplate(false)]
public sealed class UI_PlayerStatus_Message : UIBase
{
    public Label m_StateDesc;
    public SceneObject m_Combo;

    public void ShowStateDesc(string stateDesc)
    {
        m_StateDesc.Text = stateDesc;
        m_StateDesc.Owner.Reactivate();
    }

    public void ShowCombo() => m_Combo.Reactivate();

    public void SetVisibleTo(bool visible) => rectTransform.Place = visible ? Vector2.Zero : UIManager.INVALID_POSITION;
}
