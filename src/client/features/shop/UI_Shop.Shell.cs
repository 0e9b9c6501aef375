/*
 * Declares the shop's UI class, whose lookup of a component by display type gives null for each
 * type.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Shop : UIBase
{
    public BComponent? Get(ShopDisplayTypes type) => null;
}
