/*
 * Shows the recommended characters, which search results replace in the same store list. Both the
 * search button and submitting the text field send the typed name. Enabling asks for new
 * recommendations, except on the return from a visit to a character.
 */
using Engine;

/// <summary>Characters that the server recommends, or the one whose name was typed.</summary>
public sealed class UI_FriendSearch : UI_FriendListBase
{
    public TextInput m_searchName;

    protected override XAction OnChanged => Friends.onUpdateFriendRecommendDelegate;

    public void OnClickSearch() => PacketFlow_Friend.Send_CS_FriendSearch(m_searchName.Text);

    protected override int GetCount() => Friends.RecommendCount;

    protected override int GetMax() => FriendManager.MaxFriendRecommendCount;

    protected override FriendInformation? GetFriendInfo(int indexData) => Friends.GetRecommendFriend(indexData);

    protected override void Bind(UI_FriendSlot slot)
    {
        slot.onClickView += OnClickVisit;
        slot.onClickAdd += Friends.AddFriend;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // A visit made before this list existed must not suppress its first recommendations.
        Friends.IsKeepRecommendList = false;
        m_searchName.OnSubmit.Add(PacketFlow_Friend.Send_CS_FriendSearch);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        // After a visit the flag is true: it is used up here, and the stored results and the typed
        // name stay. The next enabling finds it false, fetches recommendations and empties the
        // field.
        if (Friends.IsKeepRecommendList)
        {
            Friends.IsKeepRecommendList = false;
            return;
        }
        PacketFlow_Friend.Send_CS_FriendSearchRecommend();
        m_searchName.Text = "";
    }
}
