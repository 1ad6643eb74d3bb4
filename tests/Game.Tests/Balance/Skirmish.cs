/*
 * Boils a squad and its enemies down to a few numbers, then plays their fight in small fixed
 * steps. The constructor turns the squad's config, tier and upgrades into one health pool and one
 * Attack, and Fighter.Of does the like for each enemy. In each step Run lets the squad strike
 * before the raiders, until one side is gone or the time is up. The pool, the clock and the
 * raiders' health are used up on the way, so an instance plays one fight only.
 */
using Game.Runtime.Configs.Units;

namespace Game.Tests.Balance;

/// <summary>
/// A squad that stands and a group of raiders that comes at it over level ground, told from their numbers alone. It knows
/// strikes, volleys, spheres, shared health and the time it takes to come near, but neither tiles nor chance: who shoots does
/// the damage that it does on average.
/// </summary>
sealed class Skirmish
{
    /// <summary>
    /// Step, Longest and SphereFlight are seconds; BlowAt is the share of a strike's duration after
    /// which it lands.
    /// </summary>
    const float Step = .05f, Longest = 120, BlowAt = .7f, SphereFlight = 1.2f;

    /// <summary>So many stand close enough together for one sphere, or for one sweep of a golem's arms.</summary>
    const int Crowd = 3;

    readonly List<Fighter> raiders = [];
    readonly float regular, maximum;
    readonly float resistPhysical;
    float pool, time;

    /// <param name="upgrades">How many of the lasting upgrade levels were bought.</param>
    public Skirmish(UnitsBundleConfig units, UnitPlayerConfig squad, int tier, int upgrades, IEnumerable<UnitEnemyConfig> enemies)
    {
        var grown = tier switch { 2 => squad.level2, 3 => squad.level3, _ => new UnitTierData() };
        var (health, damage) = Bought(units, squad, upgrades);
        regular = squad.oneUnitHealth * grown.oneUnitHealth * (1 + health);
        // The hero's health counts as so many regulars: with 10 each, 8 regulars and a multiplier
        // of 4, the pool begins at 120.
        pool = maximum = regular * (squad.squadSize + squad.heroHealthMultiplier);
        resistPhysical = squad.physicalResist;
        raiders.AddRange(enemies.Select(Fighter.Of));

        var strength = grown.damage * (1 + damage);
        // Chance becomes an average: 10 damage at an accuracy of .6 counts as 6 with each volley.
        var attacks = squad switch
        {
            UnitPlayerSwordsConfig swords => new Attack(swords.melee.damage, swords.melee.attackDuration, swords.melee.attackReloadTime),
            UnitPlayerSpearsConfig spears => new Attack(spears.melee.damage, spears.melee.attackDuration, spears.melee.attackReloadTime),
            // A volley's reload runs while it is shot.
            UnitPlayerBowsConfig bows => new Attack(bows.range.damage * bows.range.shootingAccuracy, 0, bows.range.attackReloadTime + bows.range.shootingDelay) { Reach = bows.range.attackRadius },
            UnitPlayerMagesConfig mages => new Attack(mages.rangeDamage, mages.sphere.castTimer + SphereFlight, mages.sphere.castDelay) { Reach = mages.rangeAttackRadius, IsMagical = true, Targets = Crowd },
            _ => throw new ArgumentException(squad.Name),
        };
        Own = attacks with { Damage = attacks.Damage * strength, Duration = attacks.Duration * grown.attackDuration, Reload = attacks.Reload * grown.attackReloadTime };
        // All mages together raise one sphere.
        People = squad is UnitPlayerMagesConfig ? static _ => 1 : pool => Math.Min(squad.squadSize, (int)MathF.Ceiling(pool / regular)) + 1;
    }

    Attack Own { get; }

    /// <summary>
    /// How many strike at a given pool: with 10 health each and a squad size of 8, a pool of 120
    /// gives 8 + 1, and one of 35 gives 4 + 1.
    /// </summary>
    Func<float, int> People { get; }

    /// <returns>How long it lasted, and the share of its health that the squad has left.</returns>
    public (float Seconds, float Left) Run()
    {
        // One entry for each striker, so squadSize + 1 may not exceed 9.
        var next = new float[9];
        Array.Fill(next, Own.FirstBlow);
        while (time < Longest && pool > 0 && raiders.Exists(static raider => raider.Health > 0))
        {
            time += Step;
            for (var i = 0; i < People(pool); i++)
            {
                if (time < next[i]) continue;
                // Asked anew for each striker, so nobody aims at a raider that fell earlier in the
                // same step.
                var near = raiders.Where(raider => raider.Health > 0 && raider.Distance(time) <= Own.Reach).ToArray();
                // The striker's time is not moved on here, so it hits as soon as someone comes
                // within reach.
                if (near.Length == 0) continue;
                next[i] = time + Own.Duration + Own.Reload;
                // Each takes on another one.
                for (var hit = 0; hit < Math.Min(Own.Targets, near.Length); hit++) near[(i + hit) % near.Length].Take(Own);
            }
            foreach (var raider in raiders)
            {
                // Next begins at 0, so a raider's first blow comes once it is in reach, without a
                // wind-up.
                if (raider.Health <= 0 || raider.Attack is not { } attack || time < raider.Next || raider.Distance(time) > attack.Reach) continue;
                raider.Next = time + attack.Duration + attack.Reload;
                // Each hit of a sweep goes through Take by itself, so that each is limited to one
                // man's health.
                for (var hit = 0; hit < attack.Targets; hit++) Take(attack.Damage * (attack.IsMagical ? 1 : 1 - resistPhysical));
            }
        }
        return (time, MathF.Max(pool, 0) / maximum);
    }

    /// <summary>A blow costs no more than what the one whom it hits has left.</summary>
    void Take(float damage)
    {
        // The remainder is what the wounded one has left: with 35 in the pool and 10 each, a blow
        // of 8 takes 5, and the next takes 8 from a fresh 10.
        var rest = pool % regular;
        // At a full multiple the remainder is 0 or a trace of rounding, and the blow would cost
        // next to nothing.
        if (rest <= .001f) rest = regular;
        pool -= MathF.Min(damage, rest);
    }

    static (float Health, float Damage) Bought(UnitsBundleConfig units, UnitPlayerConfig squad, int upgrades)
    {
        // Level 1 sits at index 0, so no upgrades must leave before the lookup.
        if (upgrades == 0) return default;
        var levels = squad switch
        {
            UnitPlayerSwordsConfig => units.UnitMetaUpgradeConfig.swords,
            UnitPlayerBowsConfig => units.UnitMetaUpgradeConfig.bows,
            UnitPlayerSpearsConfig => units.UnitMetaUpgradeConfig.spears,
            _ => units.UnitMetaUpgradeConfig.mages,
        };
        return (Sum("HealthIncrease"), Sum("DamageIncrease"));

        // Only the level reached is read, not those below it. The values are percent: 10 and 5
        // give .15.
        float Sum(string what) => levels[upgrades - 1].modifiers
            .Where(entry => entry.modifier!.definition.id.EndsWith(what, StringComparison.Ordinal)).Sum(entry => entry.modifier!.values[0]) / 100;
    }

    sealed record Attack(float Damage, float Duration, float Reload)
    {
        public float Reach { get; init; } = 2;
        public bool IsMagical { get; init; }
        public int Targets { get; init; } = 1;

        /// <summary>
        /// A blow at several counts at the end of its duration, one at a single target at .7 of it.
        /// </summary>
        public float FirstBlow => Targets > 1 ? Duration : Duration * BlowAt;
    }

    sealed class Fighter
    {
        const float Start = 24;

        public required float Health { get; set; }
        public required float Speed { get; init; }
        public required float ResistPhysical { get; init; }
        public required float ResistMagical { get; init; }
        public Attack? Attack { get; init; }

        /// <summary>The share of time in which a shield is up.</summary>
        public float Blocks { get; init; }

        public float Next { get; set; }

        public static Fighter Of(UnitEnemyConfig config)
        {
            // A shield's share is its time up over the whole cycle: 3 s of block and 9 s of
            // cooldown give .25.
            var (speed, attack, blocks) = config switch
            {
                UnitEnemySwordsConfig it => (it.movement, Melee(it.melee), 0f),
                UnitEnemyShieldsConfig it => (it.movement, Melee(it.melee), it.blockTime / (it.blockTime + it.blockCooldown)),
                UnitEnemyWolfConfig it => (it.movement, Melee(it.melee), 0),
                UnitEnemySlimeConfig it => (it.movement, Melee(it.melee), 0),
                UnitEnemyGolemsConfig it => (it.movement, Melee(it.melee) with { Targets = Crowd }, 0),
                UnitEnemyBowsConfig it => (it.movement, new(it.range.damage * it.range.shootingAccuracy, 0, it.range.attackReloadTime + it.range.shootingDelay) { Reach = it.range.attackRadius }, 0),
                UnitEnemyNecromancerConfig it => (it.movement, new(it.range.damage, 0, it.range.attackReloadTime + it.shootingDelay) { Reach = it.range.attackRadius, IsMagical = true }, 0),
                _ => throw new ArgumentException(config.Name),
            };
            return new()
            {
                Health = config.hp,
                Speed = speed.movementSpeed,
                ResistPhysical = config.physicalResist,
                ResistMagical = config.magicalResist,
                Attack = attack,
                Blocks = blocks,
            };

            static Attack Melee(UnitAttack melee) => new(melee.damage, melee.attackDuration, melee.attackReloadTime);
        }

        /// <summary>
        /// At speed 2 a raider is 14 away after 5 s, and within a reach of 2 after 11 s.
        /// </summary>
        public float Distance(float time) => MathF.Max(Start - Speed * time, 0);

        /// <summary>
        /// A physical 10 against .2 resistance and .25 blocking costs 6; magic passes the shield.
        /// </summary>
        public void Take(Attack attack) =>
            Health -= attack.Damage * (attack.IsMagical ? 1 - ResistMagical : (1 - ResistPhysical) * (1 - Blocks));
    }
}
