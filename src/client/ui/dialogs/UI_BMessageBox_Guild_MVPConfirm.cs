/*
 * A confirm box that also lists member names in a fixed row of slots; answers by button run
 * through the base class.
 */
using Engine;

/// <summary>Names the members who are about to become excellent.</summary>
public sealed class UI_BMessageBox_Guild_MVPConfirm : UI_BMessageBox, IGuildWindow
{
    public SceneObject[] m_memberNickObjs = [];
    public Label[] m_memberNicks = [];

    public static UI_BMessageBox_Guild_MVPConfirm Show(GuildMemberTypeInfo[] members)
    {
        var box = UIManager.instance.New<UI_BMessageBox_Guild_MVPConfirm>();
        for (var i = 0; i < box.m_memberNickObjs.Length; i++)
        {
            // Slots beyond the members are hidden: with two members, slots 0 and 1 stay on.
            box.m_memberNickObjs[i].Active = i < members.Length;
            if (i < members.Length)
                box.m_memberNicks[i].Text = members[i].charNick;
        }
        return box;
    }

    /// <summary>
    /// Closes without going through Answer, so neither OnCancel nor OnClosing runs here, unlike in
    /// the base class.
    /// </summary>
    public override bool OnDownBackButton()
    {
        Close();
        return true;
    }
}
