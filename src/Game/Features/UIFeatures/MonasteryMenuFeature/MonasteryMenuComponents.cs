/*
 * Tags the monastery button's entity and keeps the number and price of the level on offer, both 0
 * when there is none.
 */
namespace Game.Runtime.Features.UIFeatures.MonasteryMenuFeature;

[Ui] public sealed class MonasteryMenuComponent : IComponent;
[Ui, Event] public sealed class MonasteryMenuLevelComponent : IComponent { public int value; }
[Ui, Event] public sealed class MonasteryMenuPriceComponent : IComponent { public int value; }
[Ui] public sealed class MonasteryMenuLevelLastComponent : IComponent;
