using System.Numerics;
using Engine;

/// <summary>The drawing of the world, with a marker for each field.</summary>
public sealed class UI_RealmMap : BComponent
{
    private UI_RealmLocal[] m_realmLocalList = [];

    public void UpdateView()
    {
        if (m_realmLocalList.Length == 0)
            m_realmLocalList = Owner.GetAllBelow<UI_RealmLocal>(inactiveToo: true);
        foreach (var marker in m_realmLocalList)
            marker.UpdateView();
    }

    /// <summary>How far to scroll towards the player's field, on each axis.</summary>
    public Vector2 GetUserPosition()
    {
        if (Array.Find(m_realmLocalList, static marker => marker.IsUserSelected) is var own && !own.Exists())
            return Vector2.Zero;

        var room = Vector2.Max(rectTransform.Size - rectTransform.Above!.Size, Vector2.One);
        return own.rectTransform.Place / (room * 0.5f) + new Vector2(0.5f);
    }
}
