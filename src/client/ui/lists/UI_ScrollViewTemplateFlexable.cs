using System.Numerics;
using Engine;

/// <summary>
/// The list of chats: items of different heights, the newest at the bottom. It follows the newest, but not while the
/// player reads older ones. Its owner measures and fills the items.
/// </summary>
public class UI_ScrollViewTemplateFlexable : BComponent
{
    private const float AtBottom = 5;

    private readonly List<SceneObject> m_ItemList = [];
    private readonly List<Placed> placed = [];
    private ScrollArea m_scrollRect;
    private bool m_anyKey;

    /// <summary>When the player scrolled last; below 0 while the newest is in view.</summary>
    private double m_LastScrollTime = -1;
    private float m_moveDownHeight;

    /// <summary>Where this list itself put its content last: everything else is the player's doing.</summary>
    private float ownPlace;

    private UpdateItemFunc? UpdateItem;
    private Func<int>? GetItemCount;
    private Func<SceneObject, ulong>? GetIndexByItem;
    private Func<int, ulong>? GetIndexByData;
    private Action? NotifyScrollMoved;

    public Box m_rectContent;
    public Box m_rectViewPort;
    public SceneObject m_proto;

    /// <summary>Seconds after which it follows the newest again.</summary>
    public float m_autoScrollWaitTime = 3;

    /// <summary>Answers the height of an item, and fills the object with it unless only the height is asked for.</summary>
    public delegate float UpdateItemFunc(SceneObject item, int dataIndex, bool justCalcHeight);

    public SceneObject Proto => m_proto;
    public IReadOnlyList<SceneObject> ItemList => m_ItemList;

    /// <param name="getIndexByItem">What an object shows now, as a number that only this item has; 0 for nothing.</param>
    /// <param name="getIndexByData">The same number, by the item's place in the list.</param>
    /// <param name="notifyScrollMoved">Told whenever the player moves the list.</param>
    public void SetDelegateFunctions(
        UpdateItemFunc updateItem, Func<int> getItemCount, Func<SceneObject, ulong>? getIndexByItem, Func<int, ulong>? getIndexByData,
        Action? notifyScrollMoved)
    {
        (UpdateItem, GetItemCount, NotifyScrollMoved) = (updateItem, getItemCount, notifyScrollMoved);
        (GetIndexByItem, GetIndexByData) = (getIndexByItem, getIndexByData);
    }

    public void CacheItems(int count)
    {
        while (m_ItemList.Count < count)
            UtilCode.SetActiveGO(MakeItem(), false);
    }

    /// <summary>Items came or went.</summary>
    public void Resize()
    {
        if (UpdateItem is null || GetItemCount is null)
            return;

        var total = 0f;
        for (int i = 0, count = GetItemCount(); i < count; i++)
            total += UpdateItem(m_proto, i, true);

        // A little longer than the view, so that it can always be pulled.
        m_rectContent.Height = Math.Max(total, m_rectViewPort.Height + 1);
        if (!m_anyKey && CanAutoScroll())
            MoveRectToBottom();
        else
            ProcessMoveDown();
        m_moveDownHeight = 0;
        UpdateRect();
    }

    /// <summary>Puts the items in view in their places and has them filled.</summary>
    public void UpdateRect()
    {
        if (UpdateItem is null || GetItemCount is null)
            return;

        FindItemsInView(UpdateItem, GetItemCount());
        KeepItems();
        foreach (var (dataIndex, top, item) in placed)
        {
            var box = Box.Of(item);
            box.Place = box.Place with { Y = top };
            UpdateItem(item, dataIndex, false);
        }
        for (var i = placed.Count; i < m_ItemList.Count; i++)
            UtilCode.SetActiveGO(m_ItemList[i], false);
    }

    /// <summary>Before <see cref="Resize"/>: an item of this height is gone from the top; what the player reads shall stay where it is.</summary>
    public void MoveDown(float height) => m_moveDownHeight += height;

    public void ProcessMoveDown()
    {
        MoveTo(m_rectContent.Place.Y - m_moveDownHeight);
        m_moveDownHeight = 0;
    }

    public void ResetAnyKey() => m_anyKey = false;

    public void DoAutoScroll() => MoveRectToBottom();

    public void MoveRectToBottom() => MoveTo(GetBottomY());

    public bool IsRectBottom() => MathF.Abs(GetBottomY() - m_rectContent.Place.Y) < AtBottom;

    public float GetBottomY() => Math.Max(m_rectContent.Height - m_rectViewPort.Height, 0);

    public bool CanAutoScroll() => m_LastScrollTime < 0 || Clock.RealTime > m_LastScrollTime + m_autoScrollWaitTime;

    protected override void WhenCreated()
    {
        m_proto.Active = false;
        m_scrollRect = Owner.Get<ScrollArea>()!;
        m_scrollRect.Content = m_rectContent;
        m_scrollRect.OnChange.Add(OnScrollMoved);
    }

    protected override void EachFrame()
    {
        m_anyKey = IsTouched();
        if (m_LastScrollTime >= 0 && IsRectBottom())
            m_LastScrollTime = -1;
    }

    private void OnScrollMoved(Vector2 position)
    {
        UpdateRect();
        if (m_rectContent.Place.Y == ownPlace)
            return;

        (ownPlace, m_LastScrollTime) = (m_rectContent.Place.Y, Clock.RealTime);
        NotifyScrollMoved?.Invoke();
    }

    private bool IsTouched()
    {
        var pointers = CanvasSystem.Running?.Pointers.Active;
        for (var i = 0; i < pointers?.Count; i++)
        {
            if (pointers[i].IsDown && m_rectViewPort.IsAt(pointers[i].Position))
                return true;
        }
        return false;
    }

    private void MoveTo(float place)
    {
        m_rectContent.Place = m_rectContent.Place with { Y = place };
        ownPlace = place;
    }

    private SceneObject MakeItem()
    {
        var item = m_proto.Copy(m_rectContent.Owner);
        item.Active = true;
        m_ItemList.Add(item);
        return item;
    }

    private void FindItemsInView(UpdateItemFunc measure, int count)
    {
        placed.Clear();
        var (top, below) = (0f, m_rectContent.Place.Y);
        for (var i = 0; i < count && below >= -m_rectViewPort.Height; i++)
        {
            var height = measure(m_proto, i, true);
            below -= height;
            if (below < 0)
            {
                var item = placed.Count < m_ItemList.Count ? m_ItemList[placed.Count] : MakeItem();
                UtilCode.SetActiveGO(item, true);
                placed.Add(new(i, top, item));
            }
            top -= height;
        }
    }

    /// <summary>An object that shows one of the items already goes on showing it.</summary>
    private void KeepItems()
    {
        if (GetIndexByItem is null || GetIndexByData is null)
            return;

        for (var i = 0; i < placed.Count; i++)
        {
            var shown = GetIndexByItem(placed[i].Item);
            var other = shown == 0 ? -1 : IndexOf(shown);
            if (other >= 0 && other != i)
                (placed[i], placed[other]) = (placed[other] with { Item = placed[i].Item }, placed[i] with { Item = placed[other].Item });
        }
    }

    private int IndexOf(ulong data)
    {
        for (var i = 0; i < placed.Count; i++)
        {
            if (GetIndexByData!(placed[i].DataIndex) == data)
                return i;
        }
        return -1;
    }

    private readonly record struct Placed(int DataIndex, float Top, SceneObject Item);
}
