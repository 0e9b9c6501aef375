/// <summary>Something that a slot shows: an item that the player has, a reward, an amount of a currency.</summary>
public abstract class ItemClient
{
    public abstract string item_name { get; }
    public abstract string icon_name { get; }
    public abstract int grade { get; }
    public virtual int stack_count { get; set; }
    public virtual bool IsUnique { get; set; }

    // Set by the screens that show it.
    public bool HidingSlotName { get; set; }
    public bool HidingSlotBG { get; set; }
    public bool selected { get; set; }

    /// <summary>It is chosen to be fed to another item.</summary>
    public bool material { get; set; }

    /// <summary>How many were collected during a rest.</summary>
    public int CollectItemCount { get; set; }

    /// <summary>How many of the stack are chosen as material.</summary>
    public int UseItemCount { get; set; }

    /// <summary>The item behind it, if it is one.</summary>
    public abstract InvenItemClient? invenItemClient { get; }
}

/// <summary>Shows what is no item, under a name and an icon of its own.</summary>
public sealed class EtcItemClient : ItemClient
{
    private EtcItemClient(string name, string icon, int itemGrade) => (item_name, icon_name, grade) = (name, icon, itemGrade);

    public override string item_name { get; }
    public override string icon_name { get; }
    public override int grade { get; }
    public override InvenItemClient? invenItemClient => null;

    public static EtcItemClient Create(string item_name, string icon_name, int grade, int stack_count, bool isUnique) =>
        new(item_name, icon_name, grade) { stack_count = stack_count, IsUnique = isUnique };
}
